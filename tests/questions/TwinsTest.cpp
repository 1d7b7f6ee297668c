#include "engine/ui/Button.h"
#include "lesson/SimpleBaseLogic.h"
#include "lessons/Lesson.h"
#include "questions/choice/CommitUI.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragUI.h"
#include "questions/matching/LineCard.h"
#include "questions/matching/PairData.h"
#include "questions/matching/VerticalLineUI.h"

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
    bool EndsWithoutMistake(const Ptr<SimpleBaseLogic>& logic)
    {
        return PlayUntil([] { return Pupil::LessonIsOver(); }) && logic->GetSimpleExtra()["errCnt"] == "0";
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

// A cat and a dog have the same word before them.
TEST_F(TwinsTest, EitherMayBeJoined)
{
    const char* const options = R"("OptionDataList": [
        {"Option": "一只", "GoalId": 1, "Type": "Text"}, {"Option": "猫", "GoalId": 1, "Type": "Text"},
        {"Option": "一只", "GoalId": 2, "Type": "Text"}, {"Option": "狗", "GoalId": 2, "Type": "Text"},
        {"Option": "一条", "GoalId": 3, "Type": "Text"}, {"Option": "狗", "GoalId": 3, "Type": "Text"}])";
    for (const auto& [screen, record, logicName] : {
             std::tuple("ComplexLineSelectUI", "DataComplexLineSelect", "ComplexLineSelectLogic"),
             { "SelectPicToInsertUI", "DataSelectPicToInsert", "SelectPicToInsertLogic" },
         }) {
        SCOPED_TRACE(screen);
        const Ptr<QSimpleBaseUI> question = Ask(screen, record, logicName, options);
        const Ptr<SimpleBaseLogic> logic = question->SimpleLogic;
        const auto TapOn = [&](const char* words, int pair) {
            for (const Ptr<MatchCard>& card : question->GetNode().AllBelow<MatchCard>()) {
                const auto option = card->OptionData.As<ComplexLineSelectOptionData>();
                if (option->Option == words && option->GoalId == pair)
                    return Tap(card->GetNode());
            }
        };
        // The dog of the third pair, which then has that of the second.
        TapOn("一只", 1);
        TapOn("狗", 3);
        Answer(true);
        EXPECT_TRUE(EndsWithoutMistake(logic));
    }

    const Ptr<VerticalLineUI> halves = Ask("SimplePrefab/VerticalLineUI", "SimpleDataContainer", "VerticalLineLogic",
        R"("QuestionList": [{"Question": "我有[猫]"}, {"Question": "我有[狗]"}, {"Question": "你有[猫]"}])")
                                           .As<VerticalLineUI>();
    const Ptr<ConfirmLogic> logic = halves->SimpleLogic.As<ConfirmLogic>();
    for (const Ptr<LineCard>& card : halves->left) {
        for (const Ptr<LineCard>& half : halves->right) {
            if (half->OptionData->Id != (card->OptionData->Id + 1) % 3)
                continue;
            Tap(card->GetNode());
            Tap(half->GetNode());
        }
    }
    Tap(halves->NextQuestionBtn->GetNode());
    EXPECT_EQ(logic->IsRightMsg, "1;1;1;1");
    EXPECT_EQ(logic->RightMsg, logic->RightOptionContent);
}

TEST_F(TwinsTest, EitherMayBePlaced)
{
    for (const auto& [screen, record, logicName] : {
             std::tuple("PicSortUI", "DataSimple", "PicSortLogic"),
             { "ClassificationUI", "DataClassification", "ClassificationLogic" },
             { "SimplePrefab/DragPicTempLateUI", "DataSingleSelect", "DragPicLogic" },
         }) {
        SCOPED_TRACE(screen);
        const Ptr<DragUI> board = Ask(screen, record, logicName, R"("OptionDataList": [
            {"Option": "苹果", "PicName": "apple", "OptionTitle": "一", "GoalId": 1},
            {"Option": "红苹果", "PicName": "apple", "OptionTitle": "二", "GoalId": 2},
            {"Option": "梨", "PicName": "pear", "OptionTitle": "二", "GoalId": 2}])")
                                      .As<DragUI>();
        const Ptr<SimpleBaseLogic> logic = board->SimpleLogic;
        List<Ptr<DragItem>> twins = board->ItemList;
        std::erase_if(twins, [](const Ptr<DragItem>& item) { return item->OptionData->PicName != "apple"; });
        Drag(twins.at(0)->GetNode(), *twins[1]->goal);
        EXPECT_TRUE(twins[0]->isPlaced);
        Answer(true);
        EXPECT_TRUE(EndsWithoutMistake(logic));
    }
}

}
}
