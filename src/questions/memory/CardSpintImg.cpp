#include "questions/memory/CardSpintImg.h"

#include "engine/core/Clock.h"
#include "engine/motion/Body.h"
#include "engine/ui/Button.h"
#include "launch/QuillDebug.h"
#include "lesson/QuestionBaseUI.h"
#include "questions/games/WordIconItem.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(CardSpintImg, GameFigure, cardBtn, Word, Item, turnSoundName, speaksAtOnce)
ALSO_NAMED(CardSpintImg, BareelSpintImg)

void CardSpintImg::InitCard(Shared<OptionData> option, const CardData& settings, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    optionData = std::move(option);
    Init(settings.CardLook(), baseUI);
    if (!LooksAsOurs()) {
        const SpineAniList turn = ResData->GetRightAniListByKey(PlayKey);
        turnSoundName = turn.empty() ? "" : turn[0]->AniAudioName;
    }

    const bool isPicture = settings.MountType == MountType::Picture;
    if (settings.MountType == MountType::Nothing) {
        Word->HideItem();
    } else {
        Word->SetImgAndText(baseUI, *optionData, isPicture);
        face = isPicture && !optionData->PicName.empty() ? optionData->PicName : optionData->Option;
    }
    GameFigure::Carry(&Word->GetNode(), Seen::Always);
    Word->GetNode().SetShown(false); // not every figure would hide it
    if (Item) {
        Item->Init(FindResource(settings.ResourcesIDList, QuillbayConstant::TemplateResType::Carrier), baseUI);
        Item->GetNode().SetShown(false);
    }
    if (const Ptr<Figure> figure = MainBody->Get<Figure>())
        figure->happened.Add(Bind(this, &CardSpintImg::OnStateEvent));
    PlayStartAni();
}

// Two that nobody can tell apart do, whatever the record says.
bool CardSpintImg::BelongsTo(const CardSpintImg& other) const
{
    return face == other.face && optionData->AudioName == other.optionData->AudioName;
}

Task<> CardSpintImg::SetFanPai()
{
    isFrontImg = isPlayAdudio = true;
    Word->GetNode().SetShown(true);
    const double start = Clock::Time();
    Task<> opening = Open();
    if (!speaksAtOnce)
        co_await std::move(opening);
    co_await Say();
    co_await Until([start] { return Clock::Time() >= start + 1; }); // one without a sound can be looked at, too
}

Task<> CardSpintImg::Open()
{
    if (LooksAsOurs()) // others have the sound with their animation
        SoundManager::Instance().PlayUiSound(turnSoundName);
    co_await PlayRightAni();
    if (speaksAtOnce && !isPlayAdudio)
        co_return QuillDebug::Log("选项声音播完了，不切到打开待机");
    PlayIdleAni();
}

Task<> CardSpintImg::Say()
{
    isPlayAdudio = true;
    co_await BaseUI.As<QuestionBaseUI>()->PlayQuestionSound(optionData->AudioName); // one word at a time
    isPlayAdudio = false;
}

Task<> CardSpintImg::SayAgain()
{
    QuillDebug::Log("已经翻到了正面");
    if (!isPlayAdudio)
        co_await Say();
}

Task<> CardSpintImg::SetRecover()
{
    isFrontImg = false;
    SoundManager::Instance().PlayQuestionSound(turnSoundName);
    co_await PlayErrorAni();
    Word->GetNode().SetShown(false);
}

Task<> CardSpintImg::SetSuccess()
{
    if (const Ptr<Body> body = Get<Body>())
        body->SetOn(false);
    co_await PlayOverAni();
    GetNode().Destroy();
}

void CardSpintImg::OnStateEvent(std::string event)
{
    if (event != "huahuan" || !Item)
        return;
    QuillDebug::Log("执行方法1");
    Item->GetNode().SetShown(true);
    Item->PlayIdleAni();
}

}
