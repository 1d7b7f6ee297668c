#include "questions/matching/DragRebotSortUI.h"

#include "data/ClassInData.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "launch/LessonData.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragSortLogic.h"
#include "resources/KiteResManager.h"
#include "screens/animation/Motions.h"
#include "screens/animation/SpineAniPlayCtrl.h"
#include "screens/dialogs/StartPanel.h"

namespace QuillbayTemplate {

FIELDS(RebotEmptyWordItem, Component, SpineAniPlayCtrl, CarNullIdle, CarFullIdle, CarNullMove, CarFullMove, AddBox,
    CarHoleCanvasGroup)
FIELDS(DragRebotSortUI, DragSortUI, TextItemCanvasCroup, GuideImage, GuideMsgImage, GuideChick, StartBtnImage,
    BoardSkeletonAni, PlayQuestionIconMoveInAni)

void DragRebotSortUI::Build()
{
    DragSortUI::Build();
    const Shared<DataClassInBase> data = SimpleData.As<DataClassInBase>();
    const std::pair<Ptr<Image>, std::string> pictures[] { { GuideImage, data->GuideImage },
        { GuideMsgImage, data->GuideMsgImage }, { StartBtnImage, data->PlayStartBtn } };
    for (const auto& [image, name] : pictures)
        image->SetSprite(name.empty() ? nullptr : KiteResManager::Instance()->LoadCourseSprite(this, name, image));
    GuideChick->SetShown(!GuideImage->GetSprite() && !GuideMsgImage->GetSprite());
    if (StartBtnImage->GetSprite())
        StartPanel->StartBtnTextNode->Hide();
    BoardSkeletonAni->data = KiteResManager::Instance()->LoadSceneSpine(this, "kuang_SkeletonData", BoardSkeletonAni);
    BoardSkeletonAni->GetNode().MoveToBack(); // the picture is on it
    if (const Ptr<FigureData> board = BoardSkeletonAni->data;
        board && !board->animations.empty() && !board->animations.Contains(PlayQuestionIconMoveInAni))
        PlayQuestionIconMoveInAni = board->animations.begin()->first;
    const Ptr<FigureData> car = KiteResManager::Instance()->LoadSceneSpine(this, "che_SkeletonData");
    for (const Ptr<RebotEmptyWordItem>& each : Cars())
        each->Init(car);
    TextItemCanvasCroup->alpha = 0;
    TextItemCanvasCroup->catchesTaps = false;
    Tween::KillAll(*PlaceParent);
    PlaceParent->SetLocalPosition({ -GetNode().Width(), PlaceParent->LocalPosition().y });
    PlaceParent->SetShown(false);
}

// ---- A car

void RebotEmptyWordItem::Init(Ptr<FigureData> own)
{
    if (own)
        SpineAniPlayCtrl->SkeletonAni()->data = own;
    IsFull = false;
    CarHoleCanvasGroup->alpha = 0;
}

Task<> RebotEmptyWordItem::ShowWord()
{
    IsFull = true;
    CarHoleCanvasGroup->alpha = 0;
    co_await SpineAniPlayCtrl->PlayOneAni(AddBox, false);
    PlayIdle();
}

void RebotEmptyWordItem::PlayIdle() { SpineAniPlayCtrl->PlayOneAni(IsFull ? CarFullIdle : CarNullIdle, true); }
void RebotEmptyWordItem::PlayMove() { SpineAniPlayCtrl->PlayOneAni(IsFull ? CarFullMove : CarNullMove, true); }

void RebotEmptyWordItem::PlayCarHoleShowAni()
{
    if (!IsFull)
        FadeTo(CarHoleCanvasGroup, 1, 1s);
}

// ---- The train

// The teacher hears the question when the train is there, the others at once.
Task<> DragRebotSortUI::Open()
{
    if (BoardSkeletonAni->Has(PlayQuestionIconMoveInAni))
        BoardSkeletonAni->Play(PlayQuestionIconMoveInAni, false);
    const bool isTeacher = LessonData::instance().ClassLiveMessage.CurClassInfo.user.IsTeacher();
    if (!isTeacher)
        DragSortUI::Open();
    co_await PlayCarMoveIn();
    if (isTeacher)
        co_await DragSortUI::Open();
}

bool DragRebotSortUI::HasBegun() const { return DragSortUI::HasBegun() && TextItemCanvasCroup->catchesTaps; }

// A word is loaded, too, when it is let go on the wheels below the place.
Ptr<Node> DragRebotSortUI::PlaceAt(const DragItem& item, Vec2 pixel) const
{
    constexpr float wheels = 70;
    const Ptr<Node> place = DragSortUI::PlaceAt(item, pixel);
    return place ? place : DragSortUI::PlaceAt(item, pixel + Vec2(0, wheels) * engine::Screen::Scale());
}

Task<> DragRebotSortUI::PlayCarMoveIn()
{
    PlaceParent->SetShown(true);
    co_await Drive(0);
    PlayShowOption();
}

Task<> DragRebotSortUI::PlayShowOption()
{
    for (const Ptr<RebotEmptyWordItem>& car : Cars())
        car->PlayCarHoleShowAni();
    co_await FadeTo(TextItemCanvasCroup, 1, 1s)->End(Ct());
    TextItemCanvasCroup->catchesTaps = true;
}

Task<> DragRebotSortUI::Drive(float to)
{
    for (const Ptr<RebotEmptyWordItem>& car : Cars())
        car->PlayMove();
    co_await MoveXTo(PlaceParent, to * GetNode().Width(), 3s)->End(Ct());
    for (const Ptr<RebotEmptyWordItem>& car : Cars())
        car->PlayIdle();
}

// The next board comes from where the train has gone.
Task<> DragRebotSortUI::Leave()
{
    co_await Drive(1);
    PlaceParent->SetLocalPosition({ 2 * GetNode().Width(), PlaceParent->LocalPosition().y });
}

void DragRebotSortUI::PutWord(Ptr<DragItem> item, int before)
{
    DragSortUI::PutWord(item, before);
    item->goal->GetBelow<RebotEmptyWordItem>()->ShowWord();
}

// ---- The state, for those who come late

Shared<TemplateMirror> DragRebotSortUI::GetTemplateMirrorStr()
{
    DragTemplateMirror state;
    state.DragSuccess = engine::Join(successes, ",");
    state.InitSeed = initSeed.value_or(0);
    Logic().Write(state);
    const auto mirror = std::make_shared<TemplateMirror>();
    mirror->Mirror = ToJson(state);
    return mirror;
}

// "3-3-0,1-1-2": the first number of each is the word, the last how often it was dropped before.
static std::map<int, int> PlacedIn(const std::string& successes)
{
    std::map<int, int> placed;
    for (const std::string& record : Split(successes, ",")) {
        const std::vector<std::string> numbers = Split(record, "-");
        int word = 0, before = 0;
        if (numbers.size() > 2 && ParseValue(numbers[0], word) && ParseValue(numbers[2], before))
            placed[word] = before;
    }
    return placed;
}

void DragRebotSortUI::SetTemplateMirrorStr(Shared<TemplateMirror> templateMirror)
{
    const auto theirs = ReadRecord<DragTemplateMirror>(templateMirror->Mirror, "a mirror");
    if (!theirs || !theirs->InitSeed)
        return;
    const std::map<int, int> placed = PlacedIn(theirs->DragSuccess), ours = PlacedIn(engine::Join(successes, ","));
    const auto IsSame = [](const auto& one, const auto& other) { return one.first == other.first; };
    const bool isSameGame = initSeed == theirs->InitSeed;
    if (isSameGame && (ThisQIsOver || std::equal(placed.begin(), placed.end(), ours.begin(), ours.end(), IsSame)))
        return;
    if (initSeed)
        InitUI(DataBase);
    Begin(theirs->InitSeed);
    Logic().Restore(*theirs);
    for (const auto& [word, before] : placed) {
        const Ptr<DragItem> item = FindItem(word);
        if (!item || item->isPlaced)
            continue;
        Logic().RestoreRight(word, before);
        PutWord(item, before);
    }
    Placed(true);
}

}
