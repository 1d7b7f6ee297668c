#include "launch/ClassLiveMessage.h"

namespace QuillbayTemplate {

FIELDS(UserInfo, Record, userName, role, userId)
FIELDS(ClassInfo, Record, classId, roomType, env, user, toUser)

}
