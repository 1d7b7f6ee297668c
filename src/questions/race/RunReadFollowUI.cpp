#include "questions/race/RunReadFollowUI.h"

#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/InGameLogics.h"
#include "questions/games/QuestionPanelUI.h"

namespace QuillbayTemplate {

FIELDS(RunReadFollowUI, StoryReadFollowUI, QuestionPanel, SoundPanel)

Task<bool> RunReadFollowUI::Ask(Shared<DataSimple> question, Ptr<GameLogicBase> game, std::string words)
{
    praise = std::move(words);
    wasRead.reset();
    GetNode().SetShown(true);
    InitUI(question, game);
    SoundPanel->SetScale(1);
    co_await QuestionPanel->QuestionPanelDown(Ct());
    PlayStartAudio();
    co_await Until([this] { return wasRead.has_value(); });
    const bool isRead = *wasRead;
    ScaleTo(SoundPanel, 0, 1s);
    co_await QuestionPanel->QuestionPanelUp(Ct());
    GetNode().SetShown(false);
    co_return isRead;
}

void RunReadFollowUI::WhenDisabled()
{
    Cts.Cancel(); // who still waits for the reading is gone, too
    StoryReadFollowUI::WhenDisabled();
}

Ptr<ReadFollowLogic> RunReadFollowUI::FindLogic()
{
    uiName.clear(); // the template is the game's
    return GameReadFollowLogic::Start(SimpleData);
}

// The word would give away what is to be seen.
void RunReadFollowUI::Build()
{
    StoryReadFollowUI::Build();
    const bool isPicture = SimpleData->PanelType == ToText(int(QuillbayConstant::SubQuestionType::PictureToRead));
    const std::string picture = Either(SimpleData->QuestionImage, SimpleData->OfAnswer(&OptionData::PicName));
    ShowText->GetNode().SetShown(!ShowCoursePicture(Icon, isPicture ? picture : ""));
}

Task<> RunReadFollowUI::TryReadOver()
{
    QuillDebug::Log("录音打分---------------44444444");
    isAgain = ReadFollowLogic->IsReadAgain();
    if (isAgain)
        co_return co_await ReadAgain();
    ReadFollowLogic->SendReportData();
    IsCanCtrl = false;
    QuillDebug::Log(Format("starNum: {0}", ReadFollowLogic->CalculateStarNum()));
    co_await PlayUISound(praise);
    co_await PlayEndAudio();
    End(true);
}

void RunReadFollowUI::End(bool isRead)
{
    if (std::exchange(ThisQIsOver, true))
        return;
    IsCanCtrl = false;
    wasRead = isRead;
}

}
