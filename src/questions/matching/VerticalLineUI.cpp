#include "questions/matching/VerticalLineUI.h"

#include "launch/QuillDebug.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/LineCard.h"

#include <map>

namespace QuillbayTemplate {

FIELDS(VerticalLineUI, JoinUI, NextQuestionBtn)

void VerticalLineUI::Build()
{
    JoinUI::Build();
    NextQuestionBtn->Check();
}

// "The sun [is hot]." is "The sun ." on the left and "is hot" on the right. Both know the number of their pair.
Sides VerticalLineUI::Deal()
{
    Sides sides;
    const List<Shared<DataSimple>> pairs = SimpleData->GetQuestionList();
    for (size_t i = 0; i < pairs.size(); ++i) {
        const std::string& text = pairs[i]->Question;
        const size_t start = text.find('['), end = text.rfind(']');
        if (start == text.npos || end == text.npos || end < start + 2) {
            QuillDebug::LogError(Format("\"{0}\" has no second half, and is left out", text));
            continue;
        }
        const auto HalfOf
            = [i](const std::string& half) { return std::make_shared<OptionData>(half, "", "", false, "", int(i)); };
        sides.first.push_back(HalfOf(text.substr(0, start) + text.substr(end + 1)));
        sides.second.push_back(HalfOf(Replace(Replace(text.substr(start, end - start), "[", ""), "]", "")));
    }
    if (sides.first.empty())
        throw std::runtime_error("it has no pairs");
    sides.Shuffle(randomSeed, SimpleData->OptionDataList.size() > 2,
        [](const auto& one, const auto& other) { return one->Id == other->Id; });
    return sides;
}

bool VerticalLineUI::IsAnswered() const
{
    return std::all_of(left.begin(), left.end(), [](const Ptr<LineCard>& card) { return bool(card->ConnectItem); });
}

void VerticalLineUI::Join(Ptr<LineCard> first, Ptr<LineCard> second)
{
    Disconnect(first);
    Disconnect(second);
    Connect(first, second);
    ++SimpleLogic.As<ConfirmLogic>()->ClickNum;
    NextQuestionBtn->Check();
    PlayUISound("cardTaken"); // nobody judges it before all are handed in
}

void VerticalLineUI::WriteDown(ConfirmLogic& logic) const
{
    const List<Shared<DataSimple>> pairs = SimpleData->GetQuestionList();
    std::map<int, std::string> answers;
    for (const Ptr<LineCard>& card : right)
        answers[card->OptionData->Id] = card->OptionData->Option;
    const auto IsRight = [&answers](const Ptr<LineCard>& card, const Ptr<LineCard>& half) {
        return card->ConnectItem->OptionData->Option == answers.at(half->OptionData->Id);
    };
    // Nobody can tell first halves apart that read the same: they change their parts where that makes a line right.
    for (const Ptr<LineCard>& card : left) {
        for (const Ptr<LineCard>& twin : left) {
            if (card->Face() == twin->Face() && !IsRight(card, card) && !IsRight(twin, twin) && IsRight(card, twin))
                std::swap(card->OptionData, twin->OptionData);
        }
    }
    List<std::string> asked, marks, given, wanted, options;
    for (const Ptr<LineCard>& card : left) {
        const int pair = card->OptionData->Id;
        asked.push_back(pairs[pair]->Question);
        marks.push_back(IsRight(card, card) ? "1" : "0");
        given.push_back(card->ConnectItem->OptionData->Option);
        wanted.push_back(answers[pair]);
    }
    options = wanted;
    for (const Ptr<LineCard>& card : left) {
        for (const Shared<OptionData>& more : pairs[card->OptionData->Id]->OptionDataList)
            options.push_back(more->Option);
    }
    logic.QTitleMsg = engine::Join(asked, ";");
    logic.SetMarks(engine::Join(marks, ";"));
    logic.RightMsg = engine::Join(given, ";");
    logic.OptionMsg = engine::Join(options, ",");
    logic.RightOptionContent = engine::Join(wanted, ";");
}

}
