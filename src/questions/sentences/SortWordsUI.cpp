#include "questions/sentences/SortWordsUI.h"

#include "engine/core/Pattern.h"
#include "engine/graphics/Screen.h"
#include "launch/QuillDebug.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/DragItem.h"
#include "questions/sentences/Bracketed.h"
#include "questions/sentences/WordRows.h"
#include "screens/Random.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(SortWordsUI, DragUI, answer, beginning, NextBtn)

void SortWordsUI::Build()
{
    const List<Shared<DataSimple>> questions = SimpleData->GetQuestionList();
    if (questions.size() != 1)
        throw std::runtime_error("题目数量不对，，，");
    const Bracketed sentence(questions[0]->Question);
    for (size_t i = 1; i < sentence.texts.size(); ++i) {
        const std::u16string units = ToUnits(Trim(sentence.texts[i]));
        if (!std::all_of(units.begin(), units.end(), &IsPunctuation))
            QuillDebug::LogError(Format("\"{0}\" stands outside the brackets of \"{1}\", and is left out",
                Trim(sentence.texts[i]), questions[0]->Question));
    }
    InitOptionList = sentence.words;
    List<Shared<OptionData>> options;
    for (const std::string& word : RandomHelper::Shuffle(sentence.words))
        options.push_back(std::make_shared<OptionData>(word, "", "", false, "", 0));
    answer->GetNode().DestroyChildren(1);
    Deal(options);

    const std::string given(Trim(sentence.texts[0]));
    beginning->SetText(given);
    const Ptr<Node> first = answer->GetNode().Child(0);
    first->SetShown(!given.empty());
    answer->expected.clear();
    if (!given.empty())
        answer->expected.push_back(first);
    for (const Ptr<DragItem>& item : ItemList)
        answer->expected.push_back(item->home);

    ConfirmLogic& logic = *SimpleLogic.As<ConfirmLogic>();
    logic.QTitleMsg = questions[0]->Question;
    logic.OptionMsg = logic.RightOptionContent = engine::Join(InitOptionList, ",");
    NextBtn->Check();
}

// ---- Words come and go

// Each has a place of its own there, which is its home as long as it stays.
bool SortWordsUI::IsInAnswer(const DragItem& item) const { return item.home->Parent() == &answer->GetNode(); }

void SortWordsUI::OnTap(Ptr<OptionCard> card)
{
    const Ptr<DragItem> item = card.As<DragItem>();
    if (!IsCanCtrl || DragingItem)
        return;
    const Ptr<Node> before = item->home;
    if (IsInAnswer(*item)) {
        if (Pointer::IsSecondTap()) // the next word has moved up to the finger
            return;
        item->home = ItemParent->Child(size_t(item->Index));
    } else {
        ++SimpleLogic.As<ConfirmLogic>()->ClickNum;
        item->home = answer->GetNode().AddChild("Place", before->Size());
        Layout::Rebuild(answer->GetNode());
    }
    item->isReturning = false; // it may have been on its way from a drop
    FlyInto(item->GetNode(), item->home, 0.1s);
    if (before->Parent() == &answer->GetNode())
        before->Destroy();
    NextBtn->Check();
}

// ---- Dragging

bool SortWordsUI::Take(Ptr<DragItem> item)
{
    if (IsInAnswer(*item))
        return DragUI::Take(item);
    OnTap(item); // the finger has slipped
    return false;
}

void SortWordsUI::OnMove(Ptr<DragItem> item)
{
    Node& line = answer->GetNode();
    const Vec2 point = line.ToLocal(engine::Screen::ToCanvas(Pointer::Position())).XY();
    size_t index = line.Children().size() - 1; // outside of the tray
    if (line.LocalRect().Contains(point)) {
        const size_t hidden = !line.Child(0)->IsShown();
        index = std::max<size_t>(answer->IndexAt(point, *item->home) + hidden, 1); // behind the beginning
    }
    if (item->home->Index() != index)
        item->home->SetIndex(index);
}

void SortWordsUI::OnDrop(Ptr<DragItem> item, Ptr<Node>) { SendHome(item, false); }

void SortWordsUI::WhenInBackground()
{
    if (SendHeldHome())
        QuillDebug::LogError(" USE_SDK【事件】组句子，主动结束拖拽");
}

// ---- The answer

List<Ptr<DragItem>> SortWordsUI::Answer() const
{
    List<Ptr<DragItem>> words;
    for (const Ptr<Node> place : answer->GetNode().Children()) {
        for (const Ptr<DragItem>& item : ItemList) {
            if (item->home == place)
                words.push_back(item);
        }
    }
    return words;
}

// While a word is in the hand, the other one hands nothing in.
bool SortWordsUI::IsAnswered() const { return !DragingItem && Answer().size() == InitOptionList.size(); }

void SortWordsUI::WriteDown(ConfirmLogic& logic) const
{
    List<std::string> words, marks;
    for (const Ptr<DragItem>& item : Answer()) {
        marks.push_back(item->OptionData->Option == InitOptionList[words.size()] ? "1" : "0");
        words.push_back(item->OptionData->Option);
    }
    logic.SetMarks(engine::Join(marks, ","));
    logic.RightMsg = engine::Join(words, ",");
}

}
