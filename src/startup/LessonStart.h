#pragma once
#include "lesson/LogicMng.h"
#include "startup/QuillbayStart.h"

namespace QuillbayTemplate {

// A lesson that came with the player, or was downloaded as packages.
class PackagedLesson : public LogicMainMng {
public:
    void Init() override;
    Task<> LoadData() override;
};

// Starts the player as an app of its own: with the first lesson, unless its launch names another one.
class LessonStart : public QuillbayStart {
    HAS_FIELDS
public:
    Task<> Init() override;
};

}
