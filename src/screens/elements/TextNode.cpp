/*
 * Gives the same words to each text that exists, then shows at most one of them. SetText must come
 * before Show, because Show looks at the stored Words to choose between pinyin and characters.
 */
#include "screens/elements/TextNode.h"

#include "foundation/Languages.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(TextNode, Component, CnWord, PyWord, EnWord, CnContentSizeFitter, PyContentSizeFitter, EnContentSizeFitter,
    Words, uiName)

void TextNode::Tell(const char* what) const { QuillDebug::Log(Format("{0}:TextNode {1}——{2}", uiName, what, Words)); }

void TextNode::SetText(const std::string& words)
{
    Words = words;
    for (const Ptr<Text>& text : { CnWord, EnWord, PyWord }) {
        if (text)
            text->SetText(words);
    }
    for (const Ptr<SizeFitter>& fitter : { CnContentSizeFitter, EnContentSizeFitter, PyContentSizeFitter }) {
        if (!fitter)
            continue;
        // The new words must be in the texts by now, since the height is fitted to them before the
        // layout is rebuilt.
        fitter->FitHeight();
        Layout::Rebuild(fitter->GetNode());
    }
    Tell("SetText");
}

void TextNode::ShowOnly(Ptr<Text> shown)
{
    for (const Ptr<Text>& text : { CnWord, EnWord, PyWord }) {
        // A missing text is skipped, and if the one wanted is missing, the others are still
        // hidden.
        if (text)
            text->GetNode().SetShown(text == shown);
    }
}

void TextNode::Show()
{
    if (LessonData::instance().BusinessLanguage != LessonData::Language::Chinese) {
        Tell("显示英文 Show");
        return ShowOnly(EnWord);
    }
    Tell("显示中文 Show");
    ShowOnly(Utils::CheckIsPinYin(Words) ? PyWord : CnWord);
}

void TextNode::Hide()
{
    Tell("隐藏 Hide");
    // No existing text equals null, so all are hidden.
    ShowOnly(nullptr);
}

void TextNode::SetColor(Colour color)
{
    for (const Ptr<Text>& text : { CnWord, EnWord, PyWord }) {
        if (text)
            text->colour = color;
    }
}

}
