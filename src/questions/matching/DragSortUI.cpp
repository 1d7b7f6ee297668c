#include "questions/matching/DragSortUI.h"

#include "data/ClassInData.h"
#include "engine/ui/Image.h"
#include "foundation/Languages.h"
#include "launch/LessonData.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragSortLogic.h"
#include "questions/matching/Twins.h"
#include "resources/KiteResManager.h"
#include "resources/LangManager.h"
#include "screens/Random.h"
#include "screens/animation/Motions.h"
#include "screens/dialogs/StartPanel.h"

#include <set>

namespace QuillbayTemplate {

FIELDS(DropPosition, Vp, z)
FIELDS(DragSortEventParams, BaseEventParams, Name, DragingOptionData, TargetOptionData, Pos)
FIELDS(ClassificationEventParams, BaseEventParams, Name, DragingOptionData, GoalId, Pos)
FIELDS(QuestionEnd, Record, qId, qName, qStatus)
FIELDS(EmptyWordItem, Component, ground, fullStop)
FIELDS(DragSortUI, DragUI, StartPanel, QuestionIcon)

DragSortLogic& DragSortUI::Logic() const { return *SimpleLogic.As<DragSortLogic>(); }

// ---- Laying out the question

// The others know the words by their ids.
static void NumberWords(const List<Shared<OptionData>>& words)
{
    std::set<int> ids;
    for (const Shared<OptionData>& word : words)
        ids.insert(word->Id);
    for (size_t i = 0; i < words.size() && ids.size() < words.size(); ++i)
        words[i]->Id = int(i + 1);
}

// With which fewer than three words stay where they belong.
static int DrawSeed(const List<Shared<OptionData>>& words)
{
    for (;;) {
        const int seed = Utils::GetRandomSeed();
        const List<Shared<OptionData>> shuffled = Random(seed).Shuffle(words);
        int same = 0;
        for (size_t i = 0; i < words.size(); ++i)
            same += shuffled[i] == words[i];
        if (seed && same < 3)
            return seed;
    }
}

void DragSortUI::Build()
{
    if (!SimpleData.As<DataClassInBase>())
        throw std::runtime_error("its record is none of a class");
    isOver = isReported = false;
    initSeed.reset();
    successes.clear();
    Logic().ResetCheckData();
    NumberWords(SimpleData->GetOptionList());
    randomSeed = DrawSeed(SimpleData->GetOptionList());
    DealWords(randomSeed);
    StartPanel->InitUI(this);
    if (const Ptr<Sprite> mask = OwnPicture("maskBg")) {
        StartPanel->PanelBg->SetSprite(mask);
        StartPanel->PanelBg->colour = {};
    }
    ShowCoursePicture(QuestionIcon, SimpleData->QuestionImage);
    QuestionIcon->GetNode().Parent()->SetShown(false);
}

Ptr<Sprite> DragSortUI::OwnPicture(const char* name)
{
    const bool hasPackage = LessonData::instance().CurrentClassType == ClassType::Stream;
    return hasPackage ? KiteResManager::Instance()->LoadCourseSprite(this, name) : nullptr;
}

void DragSortUI::DealWords(int seed)
{
    const List<Shared<OptionData>> words = SimpleData->GetOptionList();
    Deal(Random(seed).Shuffle(words));
    ShowPlaces(words.size());
    for (const Ptr<DragItem>& item : ItemList)
        item->goal = places[words.IndexOf(item->OptionData)];
    const Ptr<Sprite> ground = OwnPicture("BtnSelect");
    const std::string sentence = engine::Join(SimpleData->OfOptions(&OptionData::Option), " ");
    for (const Ptr<Node>& place : places) {
        const Ptr<EmptyWordItem> item = place->Get<EmptyWordItem>();
        if (!item) // a car of the train
            continue;
        item->ground->SetSprite(ground);
        item->fullStop->SetText(Utils::CheckIsChinese(sentence) ? label(LMap::FULL_STOP) : ".");
        item->fullStop->GetNode().SetShown(place == places.back());
    }
}

Ptr<DragItem> DragSortUI::FindItem(int word) const
{
    for (const Ptr<DragItem>& item : ItemList) {
        if (item->OptionData->Id == word)
            return item;
    }
    return nullptr;
}

// ---- The start

// The teacher may press the button; the others wait.
Task<> DragSortUI::PlayStartAudio()
{
    IsCanCtrl |= !ThisQIsOver && LessonData::instance().ClassLiveMessage.CurClassInfo.user.IsTeacher();
    co_return;
}

void DragSortUI::OnStartBtn()
{
    early.clear(); // of a game before this one
    Begin(randomSeed);
    SendStartEvent();
}

void DragSortUI::Begin(int seed)
{
    if (initSeed == seed) // told twice
        return;
    if (initSeed) // the teacher has opened the question anew
        InitUI(DataBase);
    if (seed != randomSeed)
        DealWords(randomSeed = seed);
    initSeed = seed;
    StartPanel->GetNode().SetShown(false);
    Logic().SetStartTime();
    if (QuestionIcon->GetSprite())
        PopIn(*QuestionIcon->GetNode().Parent());
    Open();
    for (const Drop& drop : std::exchange(early, {}))
        Hear(drop);
}

Task<> DragSortUI::Open() { return DragUI::PlayStartAudio(); }

// A drop has its sound on the same channel, and would not be heard.
Task<> DragSortUI::PlayStemAudio()
{
    if (!Logic().GetClickNum())
        co_await DragUI::PlayStemAudio();
}

// ---- Drops

void DragSortUI::OnDrop(Ptr<DragItem> item, Ptr<Node> place)
{
    if (ThisQIsOver) {
        SendHome(item, false);
        return;
    }
    ChangeParts(ItemList, item, place);
    SendDrop(*item, place);
    Judge(item, place);
}

void DragSortUI::Judge(Ptr<DragItem> item, Ptr<Node> place, bool isSilent)
{
    const int word = item->OptionData->Id, before = Logic().DropsOf(word);
    const bool isRight = Logic().Drop(word, place == item->goal);
    if (item->isPlaced) // two had the same thought
        return;
    if (isRight) {
        PutWord(item, before);
        Placed(isSilent);
    } else if (!isSilent && !item->IsHeld() && !item->isReturning) { // else it is in another hand now
        PlayErrorSound();
        SendHome(item, true);
    }
}

void DragSortUI::PutWord(Ptr<DragItem> item, int before)
{
    successes.push_back(Format("{0}-{0}-{1}", item->OptionData->Id, before));
    Put(item, item->goal);
}

Task<> DragSortUI::Placed(bool isSilent)
{
    const bool isLast = AllArePlaced() && !std::exchange(ThisQIsOver, true);
    if (isLast) {
        IsCanCtrl = false;
        Logic().questionStatus = 1;
        Report();
    }
    if (!isSilent)
        co_await PlaySuccessSound();
    if (!isLast)
        co_return;
    co_await Leave();
    SendEndedEvent(1);
    QuestionSuccess();
}

// The question brings its own, and they end what it is saying.
Task<> DragSortUI::PlaySuccessSound() { return PlayAudio(SimpleData.As<DataClassInBase>()->SuccessAudio); }
Task<> DragSortUI::PlayErrorSound() { return PlayAudio(SimpleData.As<DataClassInBase>()->ErrorAudio); }

// ---- The class

void DragSortUI::SendDrop(const DragItem& item, const Ptr<Node>& place)
{
    DragSortEventParams drop;
    drop.DragingOptionData = item.OptionData;
    if (place)
        drop.TargetOptionData = SimpleData->GetOptionList()[places.IndexOf(place)];
    const Vec3 position = item.GetNode().RootPosition();
    drop.Pos.x = position.x;
    drop.Pos.y = position.y;
    const Shared<TemplateMirror> mirror = GetTemplateMirrorStr();
    SendMessage(drop, TopicEventSate::TopicStateIn, mirror, !mirror && place == item.goal);
}

// While this board leaves, the class may be at the next one already.
void DragSortUI::OnReceiveTemplateEvent(Shared<ClassInEvent> message)
{
    if (!message || (message->qId != SimpleData->QNum && message->qId != SimpleData->QId))
        return;
    heard = message;
    DragUI::OnReceiveTemplateEvent(message);
    heard = nullptr;
}

void DragSortUI::OnTemplateEvent(const std::string& name, const std::string& json)
{
    if (name != DragSortEventParams::ThisClass().Name())
        return;
    const Shared<TemplateMirror> mirror = heard->TemplateMirror;
    const auto state = mirror ? ReadRecord<DragTemplateMirror>(mirror->Mirror, "a mirror") : nullptr;
    const auto content = ReadRecord<DragSortEventParams>(json, "a drop");
    if (content)
        Hear({ content, heard->IsSync, state ? state->InitSeed : 0 });
}

void DragSortUI::Hear(const Drop& drop)
{
    if (!initSeed || (drop.seed && drop.seed != *initSeed))
        return early.push_back(drop);
    const Shared<OptionData> word = drop.content->DragingOptionData, target = drop.content->TargetOptionData;
    const Ptr<DragItem> item = word ? FindItem(word->Id) : nullptr;
    if (!item || ThisQIsOver || (drop.isSilent && !target))
        return;
    const Ptr<DragItem> belongsThere = target ? FindItem(target->Id) : nullptr;
    if (!drop.isSilent && !item->isPlaced && !item->IsHeld() && !item->isReturning) {
        item->GetNode().SetParent(Front.Get(), Keep::OnScreen);
        item->GetNode().SetRootPosition({ drop.content->Pos.x, drop.content->Pos.y });
    }
    Judge(item, belongsThere ? belongsThere->goal : nullptr, drop.isSilent);
}

// ---- The end, whichever comes first

void DragSortUI::Report()
{
    if (!std::exchange(isReported, true))
        Logic().ReportData();
}

void DragSortUI::SendReportData()
{
    ThisQIsOver = true;
    IsCanCtrl = false;
    Report();
    QuestionSuccess();
}

void DragSortUI::SendEndedEvent(int)
{
    if (std::exchange(isOver, true))
        return;
    QuestionEnd end;
    end.qId = LiveQuestionId();
    end.qName = SimpleData->Title;
    end.qStatus = Logic().questionStatus;
    SendMessage(end, TopicEventSate::TopicStateEnded, GetTemplateMirrorStr(), false);
}

}
