#pragma once
#include "startup/LogicSDKMng.h"
#include "startup/QuillbayStart.h"

namespace QuillbayTemplate {

// A lesson of the course that comes with the player.
class PackagedLesson : public LogicSDKMng {
    Task<> LoadData() override;
};

// Starts it where there are no content servers, or nobody has asked for a lesson: the first one, unless the launch
// names another.
class LessonStart : public QuillbayStart {
    HAS_FIELDS
public:
    Task<> Init() override;
};

}
