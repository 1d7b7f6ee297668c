#include "questions/fun/FunTurnTableUI.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/SingleWordGuideCtrl.h"
#include "resources/KiteResManager.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunTurnTableLogic, SimpleBaseLogic, LimitedTime, StarNum, Option, OptionPath)
FIELDS(TurnTableParams, BaseEventParams, WordIndex, DiffIndex, AngleNum)
FIELDS(WordImageItem, Component, Icon, Word)
FIELDS(FunTurnTableUI, QFunSecondBaseUI, GuideImage, ItemParent, Item, StartBtn)

void FunTurnTableLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    const auto activity = data.As<FunDataContainer>();
    LimitedTime = activity ? activity->FunData->FunEventData.LimitedTime : -1;
    OpenUI(data);
}

void WordImageItem::SetImgAndText(Ptr<BaseUI> baseUi, const WordData& data, int fontSize)
{
    QuillDebug::Log(Format("【TurnTable】Item 角度：{0}", data.Angle));
    const bool isWord = data.TurnType == TurnTableType::Word;
    Word->GetNode().SetShown(isWord);
    Icon->GetNode().SetShown(!isWord);
    QuillDebug::Log(
        isWord ? "【TurnTable】Item 文字：" + data.OptionWord : "【TurnTable】Item 图片：" + data.OptionRes);
    if (!isWord)
        return Icon->SetSprite(KiteResManager::Instance()->LoadCourseSprite(baseUi, data.OptionRes, Icon));
    Word->SetText(data.OptionWord);
    if (fontSize > 0)
        Word->SetMaxSize(fontSize);
}

// ---- The wheel

void FunTurnTableUI::Build()
{
    QuillDebug::Log("转盘游戏 开始状态 555");
    const size_t options = SimpleData->OptionDataList.size();
    const List<FunLogicBase::Resource> wheels = FunLogic()->GetCarrierDataList();
    const bool isThere = options >= 2 && options - 2 < wheels.size();
    GuideImage->GetNode().SetShown(isThere);
    StartBtn->GetNode().SetShown(isThere);
    if (!isThere)
        return;
    GuideImage->Init(wheels[options - 2], this);
    InitStartBtn();
    InitItem();
    RandomAnswer();
}

void FunTurnTableUI::InitStartBtn()
{
    StartBtn->click.Set(Bind(this, &FunTurnTableUI::StartBtnCall));
    const FunLogicBase::Resource look = FunLogic()->GetMainBodyData();
    if (!look)
        return;
    Dress(StartBtn->face->Get<Image>(), look->ResourcePath);
    StartBtn->GetNode().SetLocalPosition(look->GetPos());
}

// What stands in the sectors rides on the wheel's bones, which are numbered.
void FunTurnTableUI::InitItem()
{
    for (const Ptr<WordImageItem>& old : ItemListUI)
        old->GetNode().SetParent(ItemParent.Get());
    const List<Shared<OptionData>>& options = SimpleData->OptionDataList;
    const int count = GuideImage->IsUseSpine ? int(options.size()) * 2 : 0;
    const float width = 80 + 880.f / float(std::max(count, 1)); // the fewer sectors, the wider
    ItemListUI = Utils::AddChildrenInLayoutGroup<WordImageItem>(ItemParent, &Item->GetNode(), count);
    for (int i = 0; i < count; ++i) {
        const OptionData& option = *options[i / 2];
        ItemListUI[i]->SetImgAndText(this, { TurnTableType(i % 2), option.Option, option.PicName, i * SectorAngle() },
            GuideImage->ResData->FontSize);
        ItemListUI[i]->GetNode().SetParent(GuideImage->SeatOn(ToText(i)).Get());
        ItemListUI[i]->GetNode().ResetPlace();
        ItemListUI[i]->GetNode().SetWidth(width);
    }
}

int FunTurnTableUI::SectorAngle() const { return 360 / int(SimpleData->OptionDataList.size() * 2); }

// Of two that look alike it is the last one.
void FunTurnTableUI::RandomAnswer()
{
    const List<Shared<OptionData>>& options = SimpleData->OptionDataList;
    const int count = int(options.size()), option = RandomNumber(0, count - 1), difficulty = RandomNumber(0, 1);
    QuillDebug::Log(
        Format("【TurnTable】随机的下标：文字={0}    难度：{1}", options[option]->Option, difficulty ? "难" : "易"));
    const std::string OptionData::* const look = difficulty ? &OptionData::Option : &OptionData::PicName;
    for (int i = 0; i < count; ++i) {
        if ((*options[i]).*look == (*options[option]).*look)
            sector = i * 2 + 1 - difficulty;
    }
    const auto stop = std::make_shared<TurnTableParams>();
    stop->WordIndex = option;
    stop->DiffIndex = difficulty;
    stop->AngleNum = -sector * SectorAngle();
    QuillDebug::Log(Format("【TurnTable】旋转度数：{0}", stop->AngleNum));
    Send(KiteEventName::TurnTableData, stop);
    QuillDebug::Log(Format("【随机结果】下标：{0}，难度：{1}，角度：{2}", option, difficulty, stop->AngleNum));
}

// ---- The game

Task<> FunTurnTableUI::PlayStartAudio()
{
    if (GuideImage->GetNode().IsShown() && GuideImage->CanBeSeen())
        co_return co_await QFunSecondBaseUI::PlayStartAudio();
    Log::Error(
        Format("there is no wheel for so many options: the question counts as done, in \"{0}\"", SimpleData->Question));
    QuestionSuccess();
}

static std::string SoundOf(const SpineAniList& list) { return list.empty() ? "" : list[0]->AniAudioName; }
static std::string NameOf(const SpineAniList& list) { return list.empty() ? "" : list[0]->AniName; }

Task<> FunTurnTableUI::StartBtnCall()
{
    if (!IsCanCtrl || std::exchange(ThisQIsOver, true))
        co_return;
    QuillDebug::Log("隐藏按钮，转盘开始准备转动");
    StartBtn->GetNode().SetShown(false);
    QuillDebug::Log("音频 —— 点击 —— 音效播放");
    if (const FunLogicBase::Resource look = FunLogic()->GetMainBodyData())
        co_await PlayUISound(SoundOf(look->GetStartAniListByKey("0")));
    const TemplateResourcesData& wheel = *GuideImage->ResData;
    QuillDebug::Log("音频 —— 转动 —— 音效播放");
    PlayUISound(SoundOf(wheel.GetStartAniListByKey("0")));
    const SpineAniList turn = OneOf(wheel.GetRightAniListByKey("0"), sector);
    const SpineAniList rest = OneOf(wheel.GetOverAniListByKey("0"), sector);
    QuillDebug::Log(Format("【直播转盘】 度数：{0},    旋转动画：{1}", -sector * SectorAngle(), NameOf(turn)));
    co_await SeeOut(GuideImage->PlayAniList(turn), Ct());
    QuillDebug::Log("停止动画" + NameOf(rest));
    co_await SeeOut(GuideImage->PlayAniList(rest), Ct());
    QuillDebug::Log("【直播转盘】旋转结束");
    PlayUISound(SoundOf(wheel.GetEndAniListByKey("0")));
    co_await Delay(1s);
    QuestionSuccess();
}

}
