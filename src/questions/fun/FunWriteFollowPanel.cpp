#include "questions/fun/FunWriteFollowPanel.h"

#include "engine/core/Log.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "lesson/SimpleBaseLogic.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/SingleWordGuideCtrl.h"
#include "questions/writing/WriteFollowUi.h"

#include <cmath>

namespace QuillbayTemplate {

FIELDS(FunWriteFollowPanel, QFunSecondBaseUI, GuideImage, funWriteFollow)

void FunWriteFollowPanel::Build()
{
    if (IsFirst()) {
        QuillDebug::Log("写字 ———— 生成西瓜");
        const FunLogicBase::Resource character = FunLogic()->GetMainBodyData();
        GuideImage->GetNode().SetShown(bool(character));
        if (character)
            GuideImage->Init(character, this);
    }
    WriteOneEnd = {};
    funWriteFollow->IsFun = true;
    funWriteFollow->opening = EventData().StartTsAudio;
    if (HasStrokes())
        funWriteFollow->InitUI(SimpleData, WholeLogic);
    funWriteFollow->IsCanWrite = false; // until the page before has gone: that one's paper is heard here, too
    const List<FunLogicBase::Resource> decorations = FunLogic()->GetDecorationDataList();
    if (decorations.empty())
        QuillDebug::LogError("笔迹资源图片不存在");
    else
        funWriteFollow->SetSlipPointPfbImg(decorations[0]->ResourcePath);
}

bool FunWriteFollowPanel::HasStrokes() const
{
    const auto character = SimpleData.As<DataWriteFollow>();
    return character && character->WriterData;
}

void FunWriteFollowPanel::RegisterEventMessage()
{
    QFunSecondBaseUI::RegisterEventMessage();
    Listen(this, QuillEventName::IdleExpect, &FunWriteFollowPanel::PlayIdleAniQiDai);
    Listen(this, QuillEventName::Idle, &FunWriteFollowPanel::PlayIdleAni);
    Listen(this, QuillEventName::StageAni, &FunWriteFollowPanel::PlayStageAni);
    Listen(this, QuillEventName::AllEndAni, &FunWriteFollowPanel::WriteEnd);
    Listen(this, QuillEventName::EndAni, &FunWriteFollowPanel::PlayEndAnima);
}

Task<> FunWriteFollowPanel::PlayStartAudio()
{
    if (IsFirst())
        PlayMusic();
    if (!HasStrokes()) {
        Log::Error(Format("there are no strokes to write: \"{0}\" is passed over", SimpleData->Question));
        co_return QuestionSuccess();
    }
    funWriteFollow->IsCanWrite = true;
    QFunSecondBaseUI::PlayStartAudio();
    Tell(PlayUISound(EventData().StartTsAudio));
    if (!GuideImage->ResData)
        co_return;
    const int before = stages;
    co_await GuideImage->PlayStartAni();
    if (before == stages) // else it may be full of joy already
        PlayIdle(0);
}

// ---- Who takes part

SpineAniList FunWriteFollowPanel::Idle() const
{
    return GuideImage->ResData ? GuideImage->ResData->GetIdleAniListByKey("0") : SpineAniList();
}

Task<> FunWriteFollowPanel::PlayIdle(int index)
{
    const SpineAniList one = OneOf(Idle(), index);
    if (!one.empty())
        co_await GuideImage->PlayAniList(one);
}

// Who has a way of looking on shows its joy at once; others first end what they are doing. The paper goes on in any
// case.
Task<> FunWriteFollowPanel::PlayStageAni(Shared<WriteFollowParams> stroke)
{
    if (!funWriteFollow->IsCanWrite)
        co_return;
    if (!stroke) {
        QuillDebug::LogError("事件数据错误");
        co_return;
    }
    const int number = ++stages;
    const Action goOn = std::exchange(WriteOneEnd, {});
    const size_t idles = Idle().size();
    if (idles > 2) {
        QuillDebug::LogError("待机动作有的话，只能配两个");
    } else if (GuideImage->IsUseSpine) {
        const Ptr<Figure> figure = GuideImage->SpineAniPlayCtrl->SkeletonAni();
        const Shared<FigureEntry> now = figure->Current();
        const double length = now && !now->over ? figure->Duration(now->name) : 0;
        if (idles < 2 && length > 0)
            co_await Delay(Seconds(length - std::fmod(now->time, length)));
        if (number != stages) // the next stroke is written already
            co_return;
        const SpineAniList joys = GuideImage->ResData->GetRightAniListByKey("0");
        co_await GuideImage->PlayAniList(OneOf(joys, std::min(stroke->Index, int(joys.size()) - 1)));
    }
    goOn();
    if (number == stages)
        PlayIdle(0);
}

void FunWriteFollowPanel::WriteEnd(Shared<WriteFollowParams> end)
{
    if (!funWriteFollow->IsCanWrite)
        return;
    ThisQIsOver = true;
    IsCanCtrl = false;
    if (end)
        WriteOneEnd = end->Complate;
}

Task<> FunWriteFollowPanel::PlayEndAnima()
{
    if (!std::exchange(funWriteFollow->IsCanWrite, false)) // nothing comes between
        co_return;
    if (GuideImage->ResData)
        co_await GuideImage->PlayOverAni();
    QuestionSuccess();
}

}
