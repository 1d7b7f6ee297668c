#include "lesson/evaluation/AnswerViews.h"

#include "engine/ui/Image.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"
#include "resources/KiteResManager.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(EvaResultClassIficationItem, ItemBase, iconImage, ShowMsg)
FIELDS(ClassificationGroupItem, ItemBase, ShowTitle, Item, ItemParent)
FIELDS(LineItem, ItemBase, ShowTextNode, ShowIconParent, ShowIcon, ShowLineIcon)
FIELDS(LineGroupItem, ItemBase, LeftItem, RightItem)
FIELDS(AnswerView, ItemBase, Groups, GroupItem, Lines, LineItem)
FIELDS(ShowQuestionInformationUI, ItemBase, ShowQuestion, Given, Right, ErrorSign)
ALSO_NAMED(ItemBase, EvaCommonTipsCtrl, CommonUIMgr) // templates mark their parts with them

void ShowWords(Ptr<Text> text, const std::string& words)
{
    if (!text)
        return;
    text->GetNode().SetShown(!words.empty());
    text->SetText(words);
}

void EvaResultClassIficationItem::Init(const OptionData& option)
{
    const bool isPicture = !option.PicName.empty();
    ShowWords(ShowMsg, isPicture ? "" : option.Option);
    iconImage->GetNode().SetShown(isPicture);
    if (isPicture)
        iconImage->SetSprite(KiteResManager::Instance()->LoadCourseSprite(Screen(), option.PicName, iconImage));
}

void ClassificationGroupItem::InitGroup(const std::string& title, const List<Shared<OptionData>>& options)
{
    ShowWords(ShowTitle, title);
    const auto items
        = Utils::AddChildrenInLayoutGroup<EvaResultClassIficationItem>(ItemParent, Item, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i)
        items[i]->Init(*options[i]);
}

void LineItem::Init(const std::string& showMsg, int showType)
{
    const bool isPicture = showMsg.find("https://") != std::string::npos, isWide = showType != 0;
    ShowWords(ShowTextNode, isPicture ? "" : showMsg);
    if (!isPicture)
        ShowTextNode->GetNode().Get<SizeFitter>()->most = { isWide ? 568.f : 73.f, 73 };
    ShowIconParent->SetShown(isPicture);
    ShowIcon->GetNode().SetShown(!isWide);
    ShowLineIcon->GetNode().SetShown(isWide);
    if (const Ptr<Image> shown = isWide ? ShowLineIcon : ShowIcon; isPicture)
        shown->SetSprite(
            KiteResManager::Instance()->LoadCourseSprite(Screen(), Replace(showMsg, "https://", ""), shown));
}

void LineGroupItem::Init(const LineSelectShowResultData& data, int leftType, int rightType)
{
    LeftItem->Init(data.LeftMsg, leftType);
    RightItem->Init(data.RightMsg, rightType);
}

static bool IsWide(const std::string& text) { return Length(text) > 1; }

bool AnswerView::Show(const QuestionsAnswerInformationData::Groups& groups, const List<Shared<OptionData>>& options,
    const List<LineSelectShowResultData>& lines)
{
    const int count = int(groups.size() + options.size());
    const auto items = Utils::AddChildrenInLayoutGroup<ClassificationGroupItem>(Groups, GroupItem, count);
    auto item = items.begin();
    for (const auto& [title, members] : groups)
        (*item++)->InitGroup(title, { members.begin(), members.end() });
    for (const Shared<OptionData>& option : options)
        (*item++)->InitGroup("", { option });

    const auto pairs = Utils::AddChildrenInLayoutGroup<LineGroupItem>(Lines, LineItem, int(lines.size()));
    for (size_t i = 0; i < lines.size(); ++i)
        pairs[i]->Init(lines[i], IsWide(lines[i].LeftMsg), IsWide(lines[i].RightMsg));
    return count > 0 || !lines.empty();
}

// Only one kind of them is there.
static List<Shared<OptionData>> Options(
    const Shared<OptionData>& single, const List<Shared<OptionData>>& order, const List<Shared<OptionData>>& choices)
{
    List<Shared<OptionData>> all = order;
    all.insert(all.end(), choices.begin(), choices.end());
    all.push_back(single);
    std::erase(all, nullptr);
    return all;
}

void ShowQuestionInformationUI::Show(const QuestionsResultData& result)
{
    const Shared<DataSimple> question = result.Data ? result.Data->CurrentQuestion() : nullptr;
    ShowWords(ShowQuestion, question ? question->Question : "");
    const QuestionsAnswerInformationData& all = result.QuestionInformation;
    const bool isKnown = Given->Show(all.ClassificationSelectOtion,
        Options(all.SingleSelectOption, all.PicSortSelectOption, all.ReadingSingleSelectOption),
        all.LineSelectSelectOption);
    Right->Show(all.ClassificationRightOtion,
        Options(all.SingleRightOption, all.PicSortRightOption, all.ReadingSingleRightOption),
        all.LineSelectRightOption);
    ErrorSign->SetShown(result.IsWrong());
    Given->GetNode().SetShown(isKnown); // of some questions only the right answer is
    Right->GetNode().SetShown(result.IsWrong() || !isKnown);
}

}
