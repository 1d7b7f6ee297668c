#include "questions/matching/MatchCard.h"

#include "data/DataSimple.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/Languages.h"
#include "questions/matching/PairData.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

using QuillbayConstant::LineItemType;

FIELDS(MatchCard, OptionCard, Icon, ShowText)
ALSO_NAMED(MatchCard, WordGroupOptionItem)

// Records of pairs tell how each option is shown.
static LineItemType TypeOf(const Shared<OptionData>& option)
{
    const auto typed = option.As<ComplexLineSelectOptionData>();
    return typed ? typed->Type : LineItemType::Pic;
}

void MatchCard::Init(Shared<QuillbayTemplate::OptionData> optionData, int index)
{
    OptionCard::Init(std::move(optionData), index);
    ShowAs(TypeOf(OptionData));
}

std::string MatchCard::Picture(bool isSecond) const
{
    std::vector<std::string> names = OptionData->PicName1;
    if (names.empty())
        names = Split(OptionData->PicName, "|");
    return names.size() > 1 ? names[isSecond] : isSecond ? "" : OptionData->PicName;
}

std::string MatchCard::Face() const { return Format("{0}|{1}", shownPicture, ShowText->GetText()); }

void MatchCard::ShowAs(LineItemType type) { Show(Picture(type != LineItemType::Pic), ""); }

void MatchCard::ShowAsAnswer()
{
    if (const std::string picture = Picture(true); !picture.empty())
        Show(picture, "");
}

void MatchCard::ShowWithWords()
{
    if (TypeOf(OptionData) == LineItemType::Pic)
        Show(Picture(false), OptionData->Option);
}

void MatchCard::Show(const std::string& picture, const std::string& words)
{
    const Ptr<Sprite> shown
        = picture.empty() ? nullptr : KiteResManager::Instance()->LoadCourseSprite(Screen(), picture, Icon);
    Icon->SetSprite(shown);
    shownPicture = shown ? picture : "";
    ShowText->SetText(Utils::InItsOwnMarks(shown ? words : OptionData->Option));
    // The picture is above the words; what is alone has all the room.
    const float border = !shown ? 1.f : words.empty() ? 0.f : 0.32f;
    Icon->GetNode().SetAnchors({ { 0, border }, { 1, 1 } });
    ShowText->GetNode().SetAnchors({ { 0, 0 }, { 1, border } });
}

}
