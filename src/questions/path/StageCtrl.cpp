#include "questions/path/StageCtrl.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "questions/path/GameSearchLogicCtrl.h"
#include "questions/path/SearchData.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(StageCtrl, ItemBase, directions, showBtnBg, showBtn, clearBtn, playPathBtn, searchCtrl,
    &StageCtrl::BackStepBtnClick, &StageCtrl::PlayPathBtnClick)

void StageCtrl::WhenCreated()
{
    for (size_t i = 0; i < directions.size(); ++i)
        directions[i]->click.Add(On(this, [this, i] { BtnClick(PathBoard::Step(i)); }));
    searchCtrl->touched.Add(Bind(this, &StageCtrl::Touched));
}

void StageCtrl::Init(Shared<SearchData> newSettings)
{
    settings = newSettings;
    Hush(); // the game before it may have been left in the middle
    isChoosing = speaksNext = false;
    btnActionState = true;
    CloseStage();
}

static void Show(Node& node, bool isShown)
{
    if (isShown && !node.IsShown())
        PopIn(node);
    node.SetShown(isShown);
}

void StageCtrl::CloseStage()
{
    for (const Ptr<Button>& button : directions)
        Show(button->GetNode(), false);
    Show(*showBtnBg, false);
    Show(clearBtn->GetNode(), false);
    Show(playPathBtn->GetNode(), false);
}

void StageCtrl::Open(int steps)
{
    stepCount = steps;
    movePath.clear();
    ShowPlan();
}

// ---- The plan

void StageCtrl::ShowPlan()
{
    Show(*showBtnBg, stepCount > 0);
    for (size_t i = 0; i < showBtn.size(); ++i) {
        const Ptr<Node> face = i < movePath.size() ? directions[size_t(movePath[i])]->face : nullptr;
        showBtn[i]->SetOverrideSprite(face ? face->Get<Image>()->GetSprite() : nullptr);
        showBtn[i]->GetNode().SetRotation(face ? face->Rotation() : Vec3());
        Show(showBtn[i]->GetNode(), int(i) < stepCount);
    }
    for (const Ptr<Button>& button : directions)
        Show(button->GetNode(), !IsFull());
    Show(playPathBtn->GetNode(), IsFull());
    Show(clearBtn->GetNode(), stepCount && !movePath.empty());
    searchCtrl->ShowPath(stepCount ? movePath : PathBoard::Steps());
}

Task<PathBoard::Steps> StageCtrl::Choose()
{
    movePath.clear();
    isChoosing = true;
    ShowPlan();
    Touched();
    co_await Until([this] { return !isChoosing; });
    idling.Cancel();
    co_return movePath;
}

void StageCtrl::BtnClick(PathBoard::Step step)
{
    Click();
    if (!isChoosing || !btnActionState || IsFull())
        return;
    movePath.push_back(step);
    isChoosing = stepCount > 0;
    ShowPlan();
}

void StageCtrl::BackStepBtnClick()
{
    Click();
    if (!isChoosing || movePath.empty())
        return;
    movePath.pop_back();
    ShowPlan();
}

void StageCtrl::PlayPathBtnClick()
{
    Click();
    isChoosing = false;
    Show(clearBtn->GetNode(), false);
    Show(playPathBtn->GetNode(), false);
}

void StageCtrl::Click()
{
    SoundManager::Instance().PlayUiSound(settings->gameSearchData.clickAudio);
    Touched();
}

// ---- Hints

static constexpr const char* hintCode = "the way";

void StageCtrl::Speak(const std::string& hint)
{
    sounds = &SoundManager::Instance();
    sounds->PlayAnimationSound(hint, hintCode, false);
}

void StageCtrl::Hush()
{
    if (sounds)
        sounds->StopSoundByCode(hintCode);
}

void StageCtrl::WhenDisabled()
{
    Hush();
    ItemBase::WhenDisabled();
}

void StageCtrl::Touched()
{
    const CancelToken now = idling.Renew(Ct());
    if (isChoosing)
        Hint(now);
}

Task<> StageCtrl::Hint(CancelToken now)
{
    for (;;) {
        co_await engine::Delay(8s, now);
        QuillDebug::Log("进行提示操作");
        const GameSearchData& data = settings->gameSearchData;
        if (std::exchange(speaksNext, !speaksNext))
            Speak(IsFull() ? data.clickHint : data.hint);
        List<Ptr<Button>> buttons { playPathBtn };
        if (!IsFull()) { // the last one stays the last
            buttons = RandomHelper::Shuffle(List<Ptr<Button>>(directions.begin(), directions.end() - 1));
            buttons.push_back(directions.back());
        }
        for (const Ptr<Button> button : buttons) {
            Node* const node = &button->GetNode();
            const Ptr<Sequence> flash = Sequence::Start(node);
            flash->Then(ScaleTo(node, 1.2f, 0.6s))->Then(ScaleTo(node, 1, 0.6s))->ThenWait(0.2s);
            co_await flash->End(now);
        }
    }
}

}
