#include "questions/bullet/GameBulletUI.h"

#include "data/QuestionSeries.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "launch/QuillDebug.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "questions/bullet/BulletCarrierItem.h"
#include "questions/bullet/BulletItem.h"
#include "questions/bullet/GameBulletUILogic.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameResLoadPanel.h"
#include "questions/games/WordIconItem.h"
#include "reporting/DotReport.h"
#include "screens/SoundManager.h"
#include "screens/animation/CountIn.h"
#include "screens/animation/HandGuideMgr.h"

#include <numbers>

namespace QuillbayTemplate {

FIELDS(ScoreTextNode, Component)
FIELDS(GameBulletUI, GameSecondBaseUI, Launcher, HitItem, Friend, CarrierList, PosArr, BulletItemList, MidLayer,
    TargetPos, Bullet, BulletShootPos, TimeBar, ComboText, ScoreText, ScoreTextUI, BulletGameStart, Panel, guide)

static constexpr int stations[][2] = { { 0, 4 }, { 2, 3 } }; // only one of each two

// Where a node is, for the children of another.
static Vec3 PlaceFor(const Node& child, const Ptr<Node>& other)
{
    return child.Parent()->ToLocal(other->RootPosition());
}

void GameBulletUI::Build()
{
    curData = Settings<BulletData>();
    curLogic = LogicMng::Instance()->FindLogic("GameBulletUILogic").As<GameBulletUILogic>();
    curLogic->Begin(SimpleData);
    curLogic->SetPlace(GameLogic->Series()->NowIndex, DataGameBase->GetQNum());

    List<Shared<OptionData>> words = SimpleData->OptionDataList;
    std::erase_if(words, [](const Shared<OptionData>& option) { return option->Option.empty(); });
    optionList = Deck(words);
    const std::vector<std::string> wrongWords = Split(SimpleData->Remarks, "|");
    errorOptionList = Deck(List<std::string>(wrongWords.begin(), wrongWords.end()));
    if (optionList.IsEmpty())
        throw std::runtime_error("there are no words to shoot at");

    using Kind = QuillbayConstant::TemplateResType;
    const GameBulletData& settings = curData->GameBulletData;
    const List<Shared<TemplateResourcesData>>& looks = settings.ResourcesListData;
    Launcher->Init(FindResource(looks, Kind::MainBody), this);
    HitItem->Init(FindResource(looks, Kind::MainBody, 1), this);
    Friend->Init(FindResource(looks, Kind::MainBody, 2), this);
    for (size_t i = 0; i < CarrierList.size(); ++i)
        CarrierList[i]->Init(FindResource(looks, Kind::Carrier, i / 2), this);

    gameOver = isOpenTimer = isEasterEgg = false;
    SetCanDrag(true, "初始化 能");
    OneRoundGameMonsterNum = poppingNum = spineIndex = combosNum = scoreNum = rightNum = 0;
    ClearField();
    ShowNumbers();
    TimeBar->amount = 1;
    Panel->InitUIData(this, { .BgName = settings.ProgressBgName, .BgAudio = settings.ProgressBgAudio });
}

void GameBulletUI::ClearField()
{
    ClearGuideTimer();
    showItems.clear();
    for (const Ptr<BulletCarrierItem>& carrier : CarrierList)
        carrier->GetNode().SetShown(false);
    for (const Ptr<BulletItem>& bullet : BulletItemList)
        bullet->BulletMoveOut();
    HitItem->GetNode().SetShown(false);
    Bullet->SetShown(false);
}

void GameBulletUI::ShowNumbers()
{
    ComboText->SetText(Format("× {0}", combosNum));
    ScoreText->SetText(ToText(scoreNum));
}

Task<> GameBulletUI::PlayStartAudio()
{
    const GameBulletData& settings = curData->GameBulletData;
    co_await Load(Panel);
    PlayMusic(settings.BgAudio);
    SoundManager::Instance().PlayUiSound(settings.BulletTimeAudio);
    co_await BulletGameStart->Play(Ct());
    IsCanCtrl = true;
    co_await StartOneRoundGame();
}

void GameBulletUI::WhenDisabled()
{
    ClearGuideTimer();
    GameSecondBaseUI::WhenDisabled();
}

// ---- A round

Task<> GameBulletUI::StartOneRoundGame()
{
    QuillDebug::Log("================GameStart================");
    freePlaces = PosArr;
    OneRoundGameMonsterNum = 2;
    const std::string wrong = DrawWrongWord(), alsoWrong = DrawWrongWord();
    const Shared<OptionData> first = DrawOption(), second = DrawOption();
    const List<std::string> words
        = RandomHelper::Shuffle(List<std::string> { wrong, alsoWrong, first->Option, second->Option });
    for (size_t i = 0; i < BulletItemList.size(); ++i) {
        SetCanDrag(true, Format("==============================滚入  字={0} 能", words[i]));
        BulletItemList[i]->BulletMoveIn(words[i]);
    }
    CarrierSpineMove(CarrierList[isEasterEgg ? 2 : 0], first);
    co_await Delay(1.5s);
    if (!gameOver)
        co_await CarrierSpineMove(CarrierList[1], second);
}

Shared<OptionData> GameBulletUI::DrawOption()
{
    if (optionList.IsUsedUp())
        QuillDebug::Log("正确  选项已用完");
    const Shared<OptionData> option = optionList.Draw();
    QuillDebug::Log(
        Format("【选项】正确 下标 = {0}：字 = {1}", SimpleData->OptionDataList.IndexOf(option), option->Option));
    return option;
}

std::string GameBulletUI::DrawWrongWord()
{
    if (errorOptionList.IsEmpty())
        return {};
    if (errorOptionList.IsUsedUp())
        QuillDebug::Log("错误  选项已用完");
    const std::string word = errorOptionList.Draw();
    QuillDebug::Log("【选项】错误：" + word);
    return word;
}

Task<> GameBulletUI::EndRound()
{
    for (const Ptr<BulletItem>& bullet : BulletItemList) {
        SetCanDrag(false, Format("==============================滚出  字={0} 不能", bullet->Word));
        bullet->BulletMoveOut();
    }
    co_await Delay(0.1s);
    if (gameOver)
        co_return QuillDebug::Log("=================GameOver===============");
    co_await StartOneRoundGame();
}

Ptr<Node> GameBulletUI::FreePlace()
{
    const Ptr<Node> place = AnyOf(freePlaces);
    const int number = PosArr.IndexOf(place);
    for (const auto& [one, other] : stations) {
        if (number == one || number == other) {
            freePlaces.Remove(PosArr[one]);
            freePlaces.Remove(PosArr[other]);
        }
    }
    freePlaces.Remove(place);
    return place;
}

// Every third one shows the picture.
Task<> GameBulletUI::CarrierSpineMove(Ptr<BulletCarrierItem> carrier, Shared<OptionData> option)
{
    showItems.push_back(carrier);
    carrier->SetItemUi(option, spineIndex++ % 3 == 2);
    Node& node = carrier->GetNode();
    co_await MoveTo(&node, PlaceFor(node, FreePlace()), 0.3s)->SetEase(Eases::OutElastic)->End(Ct());
    if (!std::exchange(isOpenTimer, true))
        GameTime();
}

Ptr<BulletCarrierItem> GameBulletUI::CarrierOf(const std::string& word) const
{
    const auto found = std::find_if(showItems.rbegin(), showItems.rend(),
        [&word](const Ptr<BulletCarrierItem>& carrier) { return carrier->curData->Option == word; });
    return found == showItems.rend() ? nullptr : *found;
}

// ---- A shot

// The log tells when balls can be dragged, and when not.
void GameBulletUI::SetCanDrag(bool can, const std::string& when)
{
    CanDrag = can;
    QuillDebug::Log("【CanDrag = true】" + when);
}

bool GameBulletUI::Take(const std::string& word)
{
    if (!CanDrag || CurRoundIsEnd())
        return false;
    SetCanDrag(false, Format(" 开始拖 字={0} 不能", word));
    ClearGuideTimer();
    return true;
}

void GameBulletUI::PutBack(const std::string& word)
{
    SetCanDrag(true, Format("结束拖 落空失败 字={0}  能", word));
    if (!curLogic->GetClickNum())
        OpenGuide();
}

Task<> GameBulletUI::DragOver(Ptr<BulletItem> item)
{
    if (gameOver)
        co_return;
    curLogic->Shoot(item->Word);
    if (const Ptr<BulletCarrierItem> carrier = CarrierOf(item->Word))
        co_await Hit(carrier);
    else
        co_await Miss(item);
}

Task<> GameBulletUI::Miss(Ptr<BulletItem> item)
{
    QuillDebug::Log("【拖拽】拖拽错误");
    SetCanDrag(true, Format("拖拽错误 字={0}  能", item->Word));
    combosNum = 0;
    ShowNumbers();
    // A word whose carrier is still to come is needed again.
    const std::string word = errorOptionList.Has(item->Word) ? errorOptionList.Draw() : item->Word;
    QuillDebug::Log("【选项】补充错误：" + word);
    item->BulletMoveIn(word);
    Friend->PlayErrorAni();
    TurnTo(&Launcher->GetNode(), {}, 0.1s); // from the last hit
    co_await Launcher->PlayErrorAni();
}

Task<> GameBulletUI::Hit(Ptr<BulletCarrierItem> carrier)
{
    QuillDebug::Log("【拖拽】拖拽正确");
    const Ptr<Node> launcher = &Launcher->GetNode();
    const Vec3 way = carrier->GetNode().RootPosition() - launcher->RootPosition();
    Tween::KillAll(*launcher); // it may just be turning back
    launcher->SetRotation({ 0, 0, float(std::atan2(-way.x, way.y) * 180 / std::numbers::pi) });
    ShootBullet(carrier);
    Friend->PlayRightAni();
    co_await Launcher->PlayRightAni();
    TurnTo(launcher, {}, 0.1s);
}

Task<> GameBulletUI::ShootBullet(Ptr<BulletCarrierItem> carrier)
{
    co_await Delay(0.3s);
    if (gameOver)
        co_return;
    Bullet->SetShown(true);
    Bullet->SetRootPosition(BulletShootPos->RootPosition());
    co_await MoveTo(Bullet, PlaceFor(*Bullet, &carrier->GetNode()), 0.1s)->End(Ct());
    Bullet->SetShown(false);
    if (gameOver)
        co_return;
    const bool takesOther = carrier == CarrierList[2] && showItems.size() == 2;
    const std::string& word = carrier->curData->Option;
    SetCanDrag(!takesOther, Format("拖拽正确 爆炸前 字={0} {1}", word, takesOther ? "不能   特殊" : "能"));
    if (takesOther)
        Follow(showItems[showItems[0] == carrier], carrier);
    co_await CarrierBombo(carrier);
}

Task<> GameBulletUI::Follow(Ptr<BulletCarrierItem> carrier, Ptr<BulletCarrierItem> special)
{
    QuillDebug::Log("是彩蛋怪物的话，特殊处理");
    Node& node = carrier->GetNode();
    co_await MoveTo(&node, PlaceFor(node, &special->GetNode()), 0.2s)->End(Ct());
    if (gameOver)
        co_return;
    SetCanDrag(true, Format("拖拽正确 爆炸前 字={0} 能", carrier->curData->Option));
    co_await CarrierBombo(carrier);
}

Task<> GameBulletUI::CarrierBombo(Ptr<BulletCarrierItem> carrier)
{
    showItems.Remove(carrier);
    --OneRoundGameMonsterNum;
    AddPoints(carrier);
    PlayQuestionSound(carrier->curData->AudioName); // one word at a time
    HitItem->GetNode().SetRootPosition(carrier->GetNode().RootPosition());
    HitItem->GetNode().SetShown(true);
    HitItem->PlayRightAni();
    carrier->WordIcon->HideItem();
    ++poppingNum;
    co_await carrier->PlayOverAni();
    --poppingNum;
    if (gameOver)
        co_return;
    carrier->GetNode().SetShown(false);
    if (poppingNum)
        co_return;
    HitItem->GetNode().SetShown(false);
    if (CurRoundIsEnd())
        co_await EndRound();
}

void GameBulletUI::AddPoints(Ptr<BulletCarrierItem> carrier)
{
    ++rightNum;
    const int points = ++combosNum > 1 ? 200 : 100;
    scoreNum += points;
    QuillDebug::Log(Format("连击：{0}得分：{1}", combosNum, points));
    ShowNumbers();
    const Ptr<Node> around = ScoreTextUI->GetNode().Parent(), sign = ScoreTextUI->GetNode().Clone(around.Get());
    const float below = around->Children().size() > 2 ? 100 : 0; // the one before
    sign->Get<ScoreTextNode>()->SetData(points, carrier->GetNode().RootPosition() + Vec3(0, -below));
}

void ScoreTextNode::SetData(int addScore, Vec3 pos)
{
    const Ptr<Node> node = &GetNode();
    Get<Text>()->SetText(Format("+{0}", addScore));
    node->SetRootPosition(pos);
    node->SetShown(true);
    MoveYTo(node, node->LocalPosition().y + 80, 0.8s)->OnEnd(On(this, [node] { node->Destroy(); }));
}

// ---- Time

Task<> GameBulletUI::GameTime()
{
    QuillDebug::Log("开始倒计时");
    OpenGuide();
    const int limit = std::max(curData->GameBulletData.LimitedTime, 1);
    for (int left = limit; left > 0; --left) {
        co_await Delay(1s);
        isEasterEgg = left >= 2 && left <= 10;
        FillTo(TimeBar, float(left - 1) / float(limit), 1s)->SetEase(Eases::Linear);
    }
    co_await Delay(1s);
    GameTimeOver();
}

void GameBulletUI::GameTimeOver()
{
    gameOver = true;
    IsCanCtrl = CanDrag = false;
    StopMusic();
    StopSoundPlay(); // the board speaks
    DotReport::Instance().ReportData(ReportType::gamePlaying);
    curLogic->ReportData();
    ClearField();
    const auto panel = std::make_shared<OverPanel>();
    panel->ScoreNum = ToText(scoreNum);
    panel->ComboNum = combosNum;
    panel->RightNum = rightNum;
    panel->OverAudio = curData->GameBulletData.BulletOverAudio;
    panel->GoNextAction = Bind(this, &GameBulletUI::QuestionSuccess);
    OpenOverTip(panel);
}

// The logic starts the game again, so that the reports tell of each time.
void GameBulletUI::RestartGame()
{
    isPlayedAgain = true;
    GameLogic->StartNextQuestion();
}

// ---- The hand that shows how

void GameBulletUI::OpenGuide()
{
    QuillDebug::Log("开始小手引导");
    Guide(guiding.Renew(Ct()));
}

void GameBulletUI::ClearGuideTimer()
{
    guiding.Cancel();
    guide->Stop();
}

Task<> GameBulletUI::Guide(CancelToken now)
{
    for (;;) {
        co_await engine::Delay(5s, now);
        for (int i = 0; i < 3; ++i) {
            const auto bullet = std::find_if(BulletItemList.begin(), BulletItemList.end(),
                [this](const Ptr<BulletItem>& item) { return item->CanBeTaken() && CarrierOf(item->Word); });
            if (bullet == BulletItemList.end())
                break;
            const Vec2 from = (*bullet)->GetNode().WorldPosition().XY(), to = TargetPos->WorldPosition().XY();
            co_await guide->MoveToTarget(from, to, 1s)->End(now);
        }
    }
}

}
