#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

struct UserInfo : Record {
    HAS_FIELDS
    std::string userName;
    int role = 0;
    std::string userId;

    bool IsTeacher() const { return role == 0; }
    bool IsStudent() const { return role == 1; }
    bool EqualTo(const UserInfo& user) const
    {
        return userName == user.userName && role == user.role && userId == user.userId;
    }
};

struct ClassInfo : Record {
    HAS_FIELDS
    std::string classId;
    int roomType = 0;
    int env = 0;
    UserInfo user, toUser;
};

// The live class that we are in, as the classroom tells it. Without one, all stays as it is here.
struct ClassLiveMessage {
    ClassInfo CurClassInfo;
    int NowJumpQNum = 0; // the question that the class jumps to
    int CurGameTimes = 0; // that the current game was played
    bool EnterQuestion = false;
};

}
