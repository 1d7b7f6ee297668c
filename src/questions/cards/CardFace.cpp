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
    picture = answer ? answer->PicName : "";
    word = answer ? answer->Option : card.Question;
    pinyin = answer ? answer->Pronunciation : "";
    Icon->SetSprite(picture.empty() ? nullptr : KiteResManager::Instance()->LoadSprite(screen, picture, Icon));
    ShowWordMgr->Init(word, pinyin);
}

void CardFace::Show(bool isPicture)
{
    isPictureSeen = word.empty() || (isPicture && Icon->GetSprite());
    Icon->GetNode().SetShown(isPictureSeen);
    ShowWordMgr->GetNode().SetShown(!isPictureSeen);
}

}
