#include "questions/matching/DragRebotSortUI.h"

#include "data/ClassInData.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "lesson/Motions.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragSortLogic.h"
#include "resources/KiteResManager.h"
#include "screens/dialogs/StartPanel.h"

namespace QuillbayTemplate {

FIELDS(DragRebotSortUI, DragSortUI, TextItemCanvasCroup, GuideImage, GuideMsgImage, StartBtnImage)

void DragRebotSortUI::Build()
{
    DragSortUI::Build();
    const Shared<DataClassInBase> data = SimpleData.As<DataClassInBase>();
    const std::pair<Ptr<Image>, std::string> pictures[] { { GuideImage, data->GuideImage },
        { GuideMsgImage, data->GuideMsgImage }, { StartBtnImage, data->PlayStartBtn } };
    for (const auto& [image, name] : pictures)
        image->SetSprite(KiteResManager::Instance()->LoadCourseSprite(this, name, image));
    if (StartBtnImage->GetSprite())
        StartPanel->StartBtnTextNode->Hide();
    TextItemCanvasCroup->alpha = 0;
    TextItemCanvasCroup->catchesTaps = false;
    Tween::KillAll(*PlaceParent);
    PlaceParent->SetLocalPosition({ -GetNode().Width(), PlaceParent->LocalPosition().y });
    PlaceParent->SetShown(false);
}

// ---- The train

void DragRebotSortUI::Begin(int seed)
{
    const bool isNew = initSeed != seed;
    DragSortUI::Begin(seed);
    if (!isNew)
        return;
    if (QuestionIcon->GetSprite())
        PopIn(*QuestionIcon->GetNode().Parent());
    PlayCarMoveIn();
}

bool DragRebotSortUI::HasBegun() const { return DragSortUI::HasBegun() && TextItemCanvasCroup->catchesTaps; }

Task<> DragRebotSortUI::PlayCarMoveIn()
{
    PlaceParent->SetShown(true);
    co_await Drive(0);
    co_await FadeTo(TextItemCanvasCroup, 1, 1s)->End(Ct());
    TextItemCanvasCroup->catchesTaps = true;
}

Task<> DragRebotSortUI::Drive(float to)
{
    PlayCars("move");
    co_await MoveXTo(PlaceParent, to * GetNode().Width(), 3s)->End(Ct());
    PlayCars("idle");
}

void DragRebotSortUI::PlayCars(const char* animation)
{
    for (const Ptr<Figure>& car : PlaceParent->AllBelow<Figure>())
        car->Play(animation, true);
}

Task<> DragRebotSortUI::PlayStarUI(int starnum)
{
    co_await Drive(1);
    co_await DragSortUI::PlayStarUI(starnum);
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
    EndWhenAllArePlaced();
}

}
