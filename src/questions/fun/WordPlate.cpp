#include "questions/fun/WordPlate.h"

#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(WordPlate, Component, plate, paper, word, flying)

void WordPlate::Prepare(Ptr<BaseUI> screen, const std::string& text)
{
    paper->SetSprite(KiteResManager::Instance()->LoadTextBgSprite(screen, text, paper));
    word->SetText(text);
    flying->SetText(text);
    Tween::KillAll(*plate);
    plate->alpha = 0;
    flying->GetNode().SetShown(false);
}

Task<> WordPlate::TakeIn(Vec3 from, int fontSize, CancelToken ct, float speed)
{
    const Ptr<Node> way = &flying->GetNode();
    way->SetRootPosition(from);
    way->SetShown(true);
    word->GetNode().SetShown(false);
    FadeTo(plate, 1, 1s);
    const Vec3 goal = word->GetNode().WorldPosition();
    const Seconds time(speed ? (goal - way->WorldPosition()).Length() / speed : 1);
    flying->SetFontSize(fontSize);
    Animate<int>(
        way.Get(), [this] { return flying->FontSize(); }, [this](int now) { flying->SetFontSize(now); },
        word->DrawnSize(), time);
    co_await MoveWorldTo(way, goal, time)->End(ct);
    word->GetNode().SetShown(true);
    way->SetShown(false);
}

Ptr<Tween> WordPlate::Leave() { return FadeTo(plate, 0, 0.2s); }

}
