#include "lesson/evaluation/GuideUIMgr.h"

#include "engine/net/Address.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "lesson/LogicMng.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "screens/SoundManager.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(GuideUIMgr, UIWindowFst, MainPanel, StartEvaBtn, ShowMsg, Bg)

Ptr<GuideUIMgr> GuideUIMgr::Instance;

void GuideUIMgr::InitUI()
{
    UIWindowFst::InitUI();
    Instance = this;
    Init(EvaluationMgr::instance().GuidePageConfig);
}

void GuideUIMgr::Init(Shared<QuillbayTemplate::GuidePageConfig> guidePageConfig)
{
    SetUIActive(true);
    GuidePageConfig = guidePageConfig;
    StartEvaBtn->click.Set(Bind(this, &GuideUIMgr::ClickStartEvaBtn));
    if (const std::string picture = Files::Stem(FileNameOf(GuidePageConfig->bgImgUrl)); !picture.empty())
        Bg->SetOverrideSprite(KiteResManager::Instance()->LoadBgImage(this, picture, Bg));
    ShowMsg->SetText(GuidePageConfig->showText);
    if (const std::string sound = FileNameOf(GuidePageConfig->playAudioUrl); !sound.empty()) {
        SoundManager::Instance().PlayUISound(sound);
        PlaySoundCode = SoundManager::Instance().GetAudioCodeByAudioName(sound);
    }
}

void GuideUIMgr::ClickStartEvaBtn()
{
    SoundManager::Instance().StopSoundByCode(PlaySoundCode);
    UIHelp::GiveWay(this);
    LogicMng::Instance()->StartFirstQuestion();
}

void GuideUIMgr::WhenDisabled()
{
    UIWindowFst::WhenDisabled();
    KiteResManager::ReleaseAll(this);
}

}
