#pragma once
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

// Activities that are coloured, sung, read or built, and an ordinary question after them.
class FunStoryTest : public LessonTest {
protected:
    struct Kind {
        const char *data, *logic, *screen, *question, *questionLogic, *page;
    };
    static constexpr Kind drawing { "FunDataDraw", "FunDrawLogic", "FunDrawUI", "DataDraw", "DrawLogic",
        "FunDrawImageUI" };
    static constexpr Kind song { "FunDataSing", "FunSingLogic", "FunSingUI", "DataSingleSelect", "", "FunSingPanel" };
    static constexpr Kind book { "FunDataPicBook", "FunPicBookContainerLogic", "FunPicBookContainer", "DataPicBook",
        "PicBookUILogic", "FunPicBookUI" };
    static constexpr Kind bridge { "FunDataSingleSelect", "FunSingleAutoLogic", "FunSingleAutoSelectUI",
        "DataSingleSelect", "SingleLogic", "SingleBuildBridgeUI" };

    struct Question {
        std::vector<std::string> options; // the first is right
        std::string sound, remarks;
    };
    static std::string Activity(const Kind& kind, const std::string& resources, const std::vector<Question>& questions)
    {
        std::vector<std::string> list;
        for (const Question& one : questions) {
            std::vector<std::string> options;
            for (const std::string& option : one.options)
                options.push_back(Format(R"({"Option": "{0}", "AudioName": "{1}"})", option, one.sound));
            list.push_back(
                Format(R"({"DataClassName": "{0}", "LogicClassName": "{1}", "PrefabName": "{2}", "QType": "1",
                "ConfigAnswer": "{3}", "Remarks": "{4}", "OptionDataList": [{5}]})",
                    kind.question, kind.questionLogic, kind.page, one.options.empty() ? "" : one.options[0],
                    one.remarks, Join(options, ",")));
        }
        return Format(R"({"Data": {"DataClassName": "{0}", "LogicClassName": "{1}", "PrefabName": "QTypePrefab/{2}",
            "FunEventData": {"StartTsAudio": "singAlong", "BgAudio": "meadowMusic", "ResourcesListData": [{3}]},
            "QuestionList": [{4}]}})",
            kind.data, kind.logic, kind.screen, resources, Join(list, ","));
    }
    void Begin(const std::vector<std::string>& activities)
    {
        Start(Format(R"({"WorkList": [{0}, {"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
            "PrefabName": "SimplePrefab/SinglePictureUI", "QType": "1", "PanelType": "4", "ConfigAnswer": "after",
            "OptionDataList": [{"Option": "after"}, {"Option": "other"}]}}]})",
            Join(activities, ",")));
    }

    static std::string Figure(int type, const char* name, const char* position, int group = 0)
    {
        return Format(R"({"ResourcesType": {0}, "SourceType": 1, "ResourcePath": "Figures/Games/{1}", "Position": "{2}",
            "GroupID": {3}, "startAnimationList": {"0": [{"AniName": "tap"}]},
            "idleAnimationList": {"0": [{"AniName": "idle", "LoopTime": -1}]},
            "rightAnswerAnimationList": {"0": [{"AniName": "cheer"}]}})",
            type, name, position, group);
    }

    template<class T>
    Ptr<T> Page()
    {
        PlayUntil([] { return bool(Pupil::Question()); });
        return Pupil::Question().As<T>();
    }
    static bool IsAfter() { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "after"; }
    bool ComesAfter(Seconds atMost = 60s) { return PlayUntil(&IsAfter, atMost); }
    bool IsHeard(const std::string& sound) const { return std::ranges::count(Playing(), sound) > 0; }
};

}
