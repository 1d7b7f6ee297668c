#include "engine/ui/Button.h"
#include "lesson/OptionCard.h"
#include "lessons/Lesson.h"
#include "questions/choice/CommitUI.h"

namespace QuillbayTemplate {
namespace {

// Two cards that look the same: whatever the record says of them, nobody can know which is which.
class TwinsTest : public LessonTest {
protected:
    Ptr<QSimpleBaseUI> Ask(const char* screen, const char* record, const char* logic, const std::string& fields)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{"Data": {"PrefabName": "{0}", "DataClassName": "{1}", "LogicClassName": "{2}",
            "QType": "1", "PanelType": "1", {3}}}]})",
            screen, record, logic, fields));
        EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); })) << screen;
        Frames(2);
        return Pupil::Question();
    }
};

TEST_F(TwinsTest, EitherMayBeChosen)
{
    const auto Options = [](const char* words) { // the record calls the first one right; only 小 sounds unlike it
        List<std::string> options;
        for (const std::string& word : SplitAtSpaces(words))
            options.push_back(Format(R"({"Option": "{0}", "AudioName": "{1}", "IsAnswer": {2}})", word,
                word == "小" ? "xiaomao" : "pingguo", options.empty() ? "true" : "false"));
        return Format(R"("OptionDataList": [{0}])", Join(options, ", "));
    };
    const struct {
        const char *screen, *record, *logic;
        std::string fields;
    } questions[] = {
        { "WordToWordUI", "DataSingleSelect", "SingleLogic", Options("大 小 大") },
        { "SoundToSoundUI", "DataSingleSelect", "SingleLogic", Options("大 小 dà") },
        { "ReadingUI", "ReadingChoiceData", "ReadingLogic", R"("QuestionList": [{)" + Options("大 小 大") + "}]" },
        { "WordCardUI", "DataSingleSelect", "WordCardLogic", Options("大 大") },
    };
    for (const auto& [screen, record, logic, fields] : questions) {
        for (const size_t twin : { 0, 1 }) {
            SCOPED_TRACE(Format("{0} {1}", screen, twin));
            const Ptr<QSimpleBaseUI> question = Ask(Format("SimplePrefab/{0}", screen).c_str(), record, logic, fields);
            List<Ptr<OptionCard>> twins = question->GetNode().AllBelow<OptionCard>();
            std::erase_if(twins, [](const auto& card) { return card->OptionData->AudioName != "pingguo"; });
            Tap(twins.at(twin)->GetNode());
            if (const Ptr<CommitUI> sounds = question.As<CommitUI>())
                Tap(sounds->CommitBtn->GetNode());
            EXPECT_TRUE(PlayUntil([] { return Pupil::LessonIsOver(); }));
        }
    }
}

}
}
