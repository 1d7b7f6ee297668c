#include "screens/animation/TextFlashMgr.h"

#include "engine/motion/Tween.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(ItemFlashCtrl, Component, ShowText, ShowMaskText, MaskRectTransform)
FIELDS(TextFlashMgr, Component, InitText, NowRectTransform, Item, ItemParent, ShowColor, MaskColor)

// ---- A line

void ItemFlashCtrl::InitText(const std::string& showMsg, const std::string& currentText, Ptr<TextFlashMgr> flashMgr)
{
    FlashMgr = flashMgr;
    ShowText->SetText(showMsg);
    ShowText->colour = flashMgr->ShowColor;
    ShowMaskText->SetText(
        currentText.empty() ? showMsg : Replace(showMsg, currentText, "<color=#76CACA>" + currentText + "</color>"));
    ShowMaskText->SetFontSize(ShowText->FontSize());
    ShowMaskText->colour = flashMgr->MaskColor;

    Layout::RebuildBelow(ShowText->GetNode());
    const Vec2 size = ShowText->GetNode().Size();
    GetNode().SetSize(size);
    ShowMaskText->GetNode().SetSize(size);
    MaskRectTransform->SetLocalPosition({ -size.x / 2, 0 });
    MaskRectTransform->SetSize({ 0, size.y });
}

Task<> ItemFlashCtrl::PlayAni(float disTime, Ptr<BaseUI> baseUi)
{
    const Vec2 size = ShowText->GetNode().Size();
    MaskRectTransform->SetSize({ 0, size.y });
    const Seconds time(disTime * Length(ShowText->GetText()));
    co_await SizeTo(MaskRectTransform, size, time)->SetEase(Eases::Linear)->End(baseUi->Ct());
}

// ---- All lines

void TextFlashMgr::InitShowText(const std::string& showText, const std::string& currentText)
{
    ShowAllText = showText;
    const int length = int(Length(showText));
    const float width = InitText->WidthOf(showText);
    const int perLine = width > 0 ? std::max(1, int(NowRectTransform->Width() * length / width)) : 1;
    ItemList = Utils::AddChildrenInLayoutGroup<ItemFlashCtrl>(ItemParent, Item, (length + perLine - 1) / perLine);
    for (size_t i = 0; i < ItemList.size(); ++i) {
        ItemList[i]->InitText(
            Cut(showText, i * perLine, perLine), currentText == showText ? std::string() : currentText, this);
    }
    Layout::Rebuild(GetNode());
}

Task<> TextFlashMgr::PlayAni(Ptr<BaseUI> baseUI)
{
    const List<Ptr<ItemFlashCtrl>> lines = ItemList;
    const float disTime = Length(ShowAllText) == 1 ? 0.5f : 0.4f;
    for (const Ptr<ItemFlashCtrl>& line : lines)
        co_await line->PlayAni(disTime, baseUI);
}

void TextFlashMgr::SetShowTextColor(Colour color)
{
    for (const Ptr<ItemFlashCtrl>& line : ItemList)
        line->ShowText->colour = color;
}

void TextFlashMgr::DoShowTextColor(Colour color, float time)
{
    for (const Ptr<ItemFlashCtrl>& line : ItemList) {
        const auto get = [text = line->ShowText] { return text->colour; };
        const auto set = [text = line->ShowText](Colour value) { text->colour = value; };
        Animate<Colour>(line->ShowText.Get(), get, set, color, Seconds(time));
    }
}

}
