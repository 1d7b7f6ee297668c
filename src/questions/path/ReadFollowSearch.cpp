#include "questions/path/ReadFollowSearch.h"

#include "engine/ui/Image.h"
#include "questions/games/GameFigure.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/InGameLogics.h"
#include "questions/path/SearchData.h"
#include "resources/KiteResManager.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(ReadFollowSearch, ReadFollowBase, bg, questionText, questionImg, daHua)

Ptr<ReadFollowLogic> ReadFollowSearch::FindLogic()
{
    uiName.clear(); // the template is the game's
    return GameReadFollowLogic::Start(SimpleData, WholeLogic);
}

void ReadFollowSearch::Build()
{
    ReadFollowBase::Build();
    ShowQuestion();
    PlayRecordInit();
}

void ReadFollowSearch::ShowQuestion()
{
    const Shared<OptionData> answer = SimpleData->GetAnswer();
    const std::string picture = answer ? answer->PicName : "";
    const Ptr<Sprite> sprite
        = picture.empty() ? nullptr : KiteResManager::Instance()->LoadCourseSprite(this, picture, questionImg);
    questionImg->SetSprite(sprite);
    const std::string& text = ReadFollowLogic->Character.LangCharacter;
    questionText->SetText(sprite ? "" : !text.empty() ? text : answer ? answer->Option : SimpleData->Question);
    const float width = float(ToUnits(questionText->GetText()).size()) * 100 + 250;
    bg->SetSize(sprite ? Vec2(450, 450) : Vec2(std::min(width, 1500.f), 350));
}

Task<> ReadFollowSearch::Read(Shared<DataSimple> question, Shared<SearchData> settings, Ptr<GameLogicBase> game)
{
    const GameSearchData& data = settings->gameSearchData;
    GetNode().SetShown(true);
    InitUI(question, game);
    Cts = CancelSource(GetNode().Parent()->GetAbove<BaseUI>()->Ct()); // it ends with the game
    Dress(bg->Get<Image>(), data.readBg);
    daHua->Init(data.BigFlower, this);
    daHua->PlayMoveInAni();
    PopIn(*bg);
    co_await PlayUISound(data.readEnterAudio);
    IsCanCtrl = true;
    StartPlaySound(Sound(stem));
    co_await Until([this] { return ThisQIsOver; });
    daHua->PlayRightAni();
    co_await Delay(0.8s);
    co_await ScaleTo(bg, 0, 0.2s)->End(Ct());
    GetNode().SetShown(false);
}

void ReadFollowSearch::ReadOver()
{
    IsCanCtrl = false;
    ThisQIsOver = true;
}

void ReadFollowSearch::WhenDisabled()
{
    IsCanCtrl = false; // it may have been left in the middle
    ReadFollowBase::WhenDisabled();
}

}
