#include "engine/core/Log.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

namespace {

// In which lessons a logic takes part, by their course type.
enum Lessons { None, Homework = 1, ClassIn = 2, Evaluation = 4, Other = 8, All = 15 }; // previews are like homeworks

// The logics by the name under which lessons ask for them. Their classes stand here as text: a kind of question that is
// not part of the program leaves its place empty. A logic without a place plays in every lesson, under its own name.
struct LogicPlace {
    const char* name;
    int lessons;
    const char* className = nullptr; // usually the same
};
const LogicPlace logics[] = {
    { "SingleLogic", Homework },
    { "SingleLogic", ClassIn, "ClassInSingleLogic" },
    { "SingleLogic", Evaluation, "EvaSingleLogic" },
    { "LinesSelectLogic", Homework },
    { "LinesSelectLogic", ClassIn, "ClassInLinesSelectLogic" },
    { "ReadFollowLogic", Homework | ClassIn | Other },
    { "ReadFollowLogic", Evaluation, "EvaReadFollowLogic" },
    { "HelloReadFollowLogic", All },
    { "ReadingLogic", Homework },
    { "ReadingLogic", Evaluation, "EvaReadingLogic" },
    { "PicSortLogic", Homework },
    { "PicSortLogic", Evaluation, "EvaPicSortLogic" },
    { "ClassificationLogic", Homework },
    { "ClassificationLogic", Evaluation, "EvaClassificationLogic" },
    { "ComplexLineSelectLogic", Homework },
    { "ComplexLineSelectLogic", Evaluation, "EvaComplexLineSelectLogic" },
    { "SentenceLineSelectLogic", Homework },
    { "SentenceLineSelectLogic", Evaluation, "EvaSentenceLineSelectLogic" },
    { "SelectPicToInsertLogic", Homework },
    { "SelectPicToInsertLogic", Evaluation, "EvaSelectPicToInsertLogic" },
    { "EvaQuestionListSingleLogic", Evaluation | ClassIn },
    { "WordGroupLogic", Homework },
    { "VerticalLineLogic", Homework },
    { "SortWordsLogic", Homework },
    { "ChooseInsertLogic", Homework },
    { "DragSortLogic", Homework | ClassIn },
    { "DragPicLogic", Homework },
    { "WriteFollowLogic", Homework },
    { "WordSwitchCardLogic", Homework },
    { "WordCardLogic", Homework },
    { "PowerPointLogic", Homework },
    { "LearnWordLogic", Homework },
    { "LeadingEduLogic", Homework },
    { "DrawLogic", Homework },
    { "SelectCourseLogic", Homework },
    { "PicBookUILogic", Homework },
    { "VideoLogic", All },
    { "NewVideoLogic", All },
    { "VideoSingleSelectLogic", All },
    { "VideoReadFollowLogic", All },
    { "VideoHintLogic", All },
    { "FunSingleLogic", Homework },
    { "FunSingleAutoLogic", Homework },
    { "FunReadFollowLogic", Homework },
    { "FunWriteFollowLogic", Homework },
    { "FunLeadingEduLogic", Homework },
    { "FunSingLogic", Homework },
    { "FunDrawLogic", Homework },
    { "FunSelectCourseLogic", Homework },
    { "FunTurnTableLogic", Homework },
    { "FunTurnTableContainerLogic", Homework },
    { "FunPicBookContainerLogic", Homework },
    { "CradGameLogic", Homework },
    { "GameCardLogic", Homework },
    { "GameModeLogic", Homework },
    { "GameRunUILogic", Homework },
    { "GameRunContainLogic", Homework },
    { "GameBareelUILogic", Homework },
    { "GameBareelContainerLogic", Homework },
    { "GameBulletUILogic", Homework },
    { "GameBulletContainerLogic", Homework },
    { "GameSearchUiLogic", Homework, "GameSearchUILogic" },
    { "GameSearchContainerLogic", Homework },
    { "GameSingleLogic", Homework },
    { "GameReadFollowLogic", Homework },
    { "MediaLogic", None },
};

Lessons KindOf(CourseType type)
{
    switch (type) {
    case CourseType::Preview:
    case CourseType::Homework:
        return Homework;
    case CourseType::ClassIn:
        return ClassIn;
    case CourseType::Evaluation:
        return Evaluation;
    default:
        return Other;
    }
}

}

Ptr<QuestionLogicBase> LogicMainMng::FindLogic(const std::string& name)
{
    if (const Ptr<QuestionLogicBase> logic = LogicMng::FindLogic(name))
        return logic;
    for (const LogicPlace& place : logics) {
        if (place.name == name)
            return nullptr; // it takes no part in lessons like this one
        if (place.className && place.className == name)
            return LogicMng::FindLogic(place.name);
    }
    const Ptr<QuestionLogicBase> added = Add(name, name);
    if (added)
        added->Init(); // all others are ready by now
    return added;
}

Ptr<QuestionLogicBase> LogicMainMng::Add(const std::string& name, const std::string& className)
{
    const Class* found = Class::Find(className);
    if (!found || !found->create || !found->IsA(QuestionLogicBase::ThisClass()))
        return nullptr;
    return LogicContainer[name] = Own<QuestionLogicBase>(static_cast<QuestionLogicBase*>(found->create()));
}

void LogicMainMng::Init()
{
    const Lessons now = KindOf(Launch().courseType);
    for (const LogicPlace& place : logics) {
        if (place.lessons & now)
            Add(place.name, place.className ? place.className : place.name);
    }
    LogicMng::Init();
    XVoice::Instance().XVoiceInit();
    XVoice::OffLineInstance().XVoiceInit();
}

}
