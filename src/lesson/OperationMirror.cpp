#include "lesson/OperationMirror.h"

namespace QuillbayTemplate {

FIELDS(OperationMirror, Record, operations, classInfo, MirrorCheck, QId, OperationState, CurGameTimes)

}
