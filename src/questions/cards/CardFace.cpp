#include "questions/cards/CardFace.h"

#include "data/DataSimple.h"
#include "engine/ui/Image.h"
#include "questions/reading/ShowWordMgr.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(CardFace, Component, Icon, ShowWordMgr)

void CardFace::Init(const DataSimple& card, Ptr<BaseUI> screen)
{
    const Shared<OptionData> answer = card.GetAnswer();
    const std::string picture = answer ? answer->PicName : "", word = answer ? answer->Option : card.Question;
    Icon->SetSprite(picture.empty() ? nullptr : KiteResManager::Instance()->LoadSprite(screen, picture, Icon));
    ShowWordMgr->Init(word, answer ? answer->Pronunciation : "");
    hasWord = !word.empty();
}

void CardFace::Show(bool isPicture)
{
    isPicture = !hasWord || (isPicture && Icon->GetSprite());
    Icon->GetNode().SetShown(isPicture);
    ShowWordMgr->GetNode().SetShown(!isPicture);
}

}
