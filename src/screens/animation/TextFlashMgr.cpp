/*
 * Cuts a text into lines that fit, makes a row for each and sweeps the rows one after the other by
 * widening a mask that uncovers the coloured copy. InitShowText has to come first, since it fills
 * ItemList, which PlayAni and the colour methods go through. Each row takes its size from its
 * laid-out text, and its sweep lasts longer the more characters it has.
 */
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
    // The markup is only in the upper copy, so the current text stands out once the mask reaches
    // it. If it is empty, the line is swept in MaskColor alone.
    ShowMaskText->SetText(
        currentText.empty() ? showMsg : Replace(showMsg, currentText, "<color=#76CACA>" + currentText + "</color>"));
    ShowMaskText->SetFontSize(ShowText->FontSize());
    ShowMaskText->colour = flashMgr->MaskColor;

    // The layout has to run before the size is read, or that would still belong to the former
    // text.
    Layout::RebuildBelow(ShowText->GetNode());
    const Vec2 size = ShowText->GetNode().Size();
    GetNode().SetSize(size);
    ShowMaskText->GetNode().SetSize(size);
    // Half a width left of the middle is the left edge: -150 for a line of 300.
    MaskRectTransform->SetLocalPosition({ -size.x / 2, 0 });
    MaskRectTransform->SetSize({ 0, size.y });
}

Task<> ItemFlashCtrl::PlayAni(float disTime, Ptr<BaseUI> baseUi)
{
    const Vec2 size = ShowText->GetNode().Size();
    // Back to no width, so that a line can be swept again.
    MaskRectTransform->SetSize({ 0, size.y });
    // Five characters at 0.4 s each take 2 s.
    const Seconds time(disTime * Length(ShowText->GetText()));
    co_await SizeTo(MaskRectTransform, size, time)->SetEase(Eases::Linear)->End(baseUi->Ct());
}

// ---- All lines

// As many characters to a line, but no word is broken that begins in it.
static std::vector<std::string> Lines(const std::string& text, size_t perLine)
{
    std::vector<std::string> lines;
    // Counted in UTF-16 units and not in bytes, so an é written as one character counts once.
    std::u16string rest = ToUnits(text);
    while (!rest.empty()) {
        size_t end = std::min(perLine, rest.size());
        // A cut inside a word moves back to the space before it; a word longer than the line has
        // none and is cut. With 8 to a line, "the quick fox" becomes "the", "quick" and "fox".
        if (end < rest.size() && rest[end] != u' ') {
            const size_t space = rest.rfind(u' ', end - 1);
            end = space == rest.npos ? end : space;
        }
        lines.push_back(FromUnits(rest.substr(0, end)));
        // Drops the one space at the break. That also shortens the rest when it begins with a
        // space and the line came out empty.
        rest.erase(0, end + (end < rest.size() && rest[end] == u' '));
    }
    return lines;
}

void TextFlashMgr::InitShowText(const std::string& showText, const std::string& currentText)
{
    ShowAllText = showText;
    const int length = int(Length(showText));
    const float width = GetTextMsgWidth(*InitText, showText);
    // Goes by the average width: 40 characters that measure 800 give 15 to a line of 300. Lines
    // needs at least 1, or it might never get to the end.
    const int perLine = width > 0 ? std::max(1, int(NowRectTransform->Width() * length / width)) : 1;
    const std::vector<std::string> lines = Lines(showText, size_t(perLine));
    ItemList = Utils::AddChildrenInLayoutGroup<ItemFlashCtrl>(ItemParent, Item, int(lines.size()));
    for (size_t i = 0; i < lines.size(); ++i)
        ItemList[i]->InitText(lines[i], currentText == showText ? std::string() : currentText, this);
    Layout::Rebuild(GetNode());
}

Task<> TextFlashMgr::PlayAni(Ptr<BaseUI> baseUI)
{
    // A copy, since InitShowText may replace the rows while this waits.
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
        // Both functions hold the text itself, as they are still called after this loop has ended.
        const auto get = [text = line->ShowText] { return text->colour; };
        const auto set = [text = line->ShowText](Colour value) { text->colour = value; };
        Animate<Colour>(line->ShowText.Get(), get, set, color, Seconds(time));
    }
}

}
