#include "questions/reading/ShowWordMgr.h"

#include "launch/QuillDebug.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(ShowWordMgr, Component, Item, FontSize)

void ShowWordMgr::Init(const std::string& word, const std::string& alphabeticMsg)
{
    const std::u32string characters = ToCharacters(word);
    const std::vector<std::string> syllables = Split(alphabeticMsg, "_");
    hasPinyin = !alphabeticMsg.empty() && syllables.size() == characters.size();
    if (!alphabeticMsg.empty() && !hasPinyin)
        QuillDebug::LogError("字和拼音数量对不上，或者拼音没有空格 隔开");

    const auto cells = Utils::AddChildrenInLayoutGroup<Text>(&GetNode(), &Item->GetNode(), int(characters.size()));
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetFontSize(cells.size() == 1 ? FontSize : int(float(FontSize) * 0.9f));
        cells[i]->SetText(FromCharacter(characters[i]));
        const Ptr<Node> pinyin = cells[i]->GetNode().Children()[0];
        pinyin->SetShown(hasPinyin);
        if (hasPinyin)
            pinyin->Get<Text>()->SetText(syllables[i]);
    }
    PutInPlace();
}

void ShowWordMgr::PutInPlace()
{
    const float height = Item ? Item->GetNode().Children()[0]->Height() : 0;
    GetNode().SetLocalPosition({ 0, hasPinyin ? -height / 2 : 0, 0 });
}

}
