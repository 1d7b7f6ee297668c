#include "lesson/OptionCard.h"

#include "data/DataSimple.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/Languages.h"
#include "lesson/QSimpleBaseUI.h"
#include "resources/KiteResManager.h"
#include "screens/animation/Motions.h"
#include "screens/elements/SoundSign.h"

namespace QuillbayTemplate {

FIELDS(OptionCard, ItemBase, ParentPanel, Bg, plainFrame, chosenFrame, rightFrame, wrongFrame, CorrectImage, ErrorImage,
    ThisBtn, ShowPic, ShowMsg, Option, afterLetter, Sound, picturesForWords)

FIELDS(TapOnly, Component)

// What templates may call the cards of the various screens.
ALSO_NAMED(OptionCard, SinglePictureItem, EnSinglePictureItem, SinglePictureToSelectItem,
    EnglishSinglePictureToSelectItem, NewSinglePictureToSelectItem, EnSinglePictureToSelectItem,
    EnglishLookPictureFillNullItem, TextToPicItem, NewTextToPicItem, EnTextToPicItem, SentenceToPicItem)
ALSO_NAMED(OptionCard, SingleWordItem, EnglishSingleWordItem, NewSingleWordItem, EnSingleWordItem, SingleMoreWordItem,
    NewSingleMoreWordItem, NewWordToWordItem, WordtoWordItem, SoundItem, NewSoundItem, TextSoundItem, ReadingOptionItem)

void OptionCard::Init(Shared<QuillbayTemplate::OptionData> optionData, int index)
{
    InitUI();
    OptionData = std::move(optionData);
    Index = index;
    if (ShowPic)
        ShowPic->SetSprite(KiteResManager::Instance()->LoadCourseSprite(Screen(), OptionData->PicName, ShowPic));
    if (ShowMsg)
        ShowMsg->SetText(picturesForWords && ShowPic->GetSprite() ? "" : Utils::InItsOwnMarks(OptionData->Option));
    if (Option) {
        const List<std::string>& letters = QuillbayConstant::OptionList;
        const bool hasLetter = size_t(index) < letters.size();
        Option->SetText(hasLetter ? letters[index] + afterLetter : "");
        Option->GetNode().SetShown(hasLetter);
    }
    SetLook(CardLook::Plain);
    tapped.RemoveAll();
    ThisBtn->click.Set(Bind(this, &OptionCard::OnTap));
}

void OptionCard::SetLook(CardLook look)
{
    if (Bg) {
        const Ptr<Sprite> frames[] { plainFrame, chosenFrame, rightFrame, wrongFrame };
        const Ptr<Sprite> frame = frames[int(look)];
        Bg->SetSprite(frame);
        Bg->GetNode().SetShown(bool(frame));
    }
    for (const auto& [sign, its] : { std::pair(CorrectImage, CardLook::Right), { ErrorImage, CardLook::Wrong } }) {
        if (sign && look == its)
            PopIn(sign->GetNode());
        else if (sign)
            sign->GetNode().SetShown(false);
    }
}

void OptionCard::PlayShake() { Shake(ParentPanel); }

std::string OptionCard::Face() const
{
    const auto IsShown = [](const auto& part) { return part && part->GetNode().IsShown(); };
    return Format("{0}|{1}|{2}", IsShown(ShowPic) ? OptionData->PicName : "",
        IsShown(ShowMsg) ? ShowMsg->GetText() : "", Sound ? OptionData->AudioName : "");
}

void TapOnly::OnBeginDrag(const PointerEvent& event)
{
    const Ptr<OptionCard> card = Get<OptionCard>();
    const Ptr<QSimpleBaseUI> screen = card->Screen().As<QSimpleBaseUI>();
    if (!event.isWheel && screen && screen->IsCanCtrl && !screen->ThisQIsOver)
        card->PlayShake();
}

}
