#include "questions/sentences/WordGroupUI.h"

#include "engine/core/Pattern.h"
#include "engine/ui/DashedFrame.h"
#include "launch/QuillDebug.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/sentences/Bracketed.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(WordGroupQItem, Component, Item)
FIELDS(WordGroupUI, BlanksUI, ItemParent, Item)

namespace {

// Of the four: above left and right, then below. Without a character, nothing is there.
struct Cell {
    std::string character;
    bool isBlank = false;
};

// "[果]园": two characters, one of which may be a blank.
struct CrossingWord {
    std::u32string characters;
    size_t blank = std::u32string::npos;

    explicit CrossingWord(const std::string& word) : characters(ToCharacters(word))
    {
        blank = characters.find(U'[');
        std::erase_if(characters, [](char32_t one) { return one == U'[' || one == U']'; });
    }
    Cell At(size_t place) const { return { FromCharacter(characters[place]), place == blank }; }
};

}

static List<Cell> CellsOf(const std::string& question)
{
    static const Pattern spaces("\\s+"); // wide ones, too
    const std::vector<std::string> words = SplitAtSpaces(spaces.Replace(question, " "));
    if (words.size() < 2)
        return {};
    const CrossingWord first(words[0]), second(words[1]);
    if (first.characters.size() != 2 || second.characters.size() != 2)
        return {};
    const size_t at = first.characters.find_first_of(second.characters);
    if (at == std::u32string::npos)
        return {};
    const size_t other = second.characters.find(first.characters[at]);
    if (at == 0 && other == 0)
        return { first.At(0), first.At(1), second.At(1), {} };
    if (at == 1 && other == 1)
        return { {}, first.At(0), second.At(0), first.At(1) };
    const CrossingWord &across = at == 1 ? first : second, &down = at == 1 ? second : first;
    return { across.At(0), across.At(1), {}, down.At(1) };
}

List<Ptr<Blank>> WordGroupQItem::Init(const std::string& question)
{
    List<Ptr<Blank>> blanks;
    const List<Cell> cells = CellsOf(question);
    GetNode().SetShown(!cells.empty());
    if (cells.empty())
        QuillDebug::LogError(Format("\"{0}\" are no two words that cross, and are left out", question));
    const auto nodes = Utils::AddChildrenInLayoutGroup<Blank>(&GetNode(), Item, int(cells.size()));
    for (size_t i = 0; i < cells.size(); ++i) {
        nodes[i]->Init(cells[i].character);
        nodes[i]->frame->GetNode().SetShown(cells[i].isBlank);
        nodes[i]->GetNode().GetBelow<Text>()->SetText(cells[i].isBlank ? "" : cells[i].character);
        if (cells[i].isBlank)
            blanks.push_back(nodes[i]);
    }
    return blanks;
}

void WordGroupUI::Build()
{
    List<std::string> asked, all, others;
    List<List<Ptr<Blank>>> blanks;
    ItemParent->DestroyChildren();
    for (const Shared<DataSimple>& pair : SimpleData->GetQuestionList()) {
        asked.push_back(pair->Question);
        List<std::string> characters;
        const List<Ptr<Blank>> its = Item->Clone(ItemParent.Get())->Get<WordGroupQItem>()->Init(pair->Question);
        for (const Ptr<Blank>& blank : its)
            characters.push_back(blank->RightWord);
        blanks.push_back(its);
        List<std::string> more = Bracketed(pair->Question).words;
        for (const Shared<OptionData>& option : pair->OptionDataList) {
            more.push_back(option->Option);
            others.push_back(option->Option);
        }
        for (const std::string& character : more) {
            if (!characters.Contains(character))
                characters.push_back(character);
        }
        all.insert(all.end(), characters.begin(), characters.end());
    }
    Deal(std::move(blanks), all);
    Logic().QTitleMsg = engine::Join(asked, ";");
    Logic().OptionMsg = engine::Join(RightWords(), ";") + (others.empty() ? "" : ";") + engine::Join(others, ",");
}

}
