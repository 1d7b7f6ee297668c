#include "questions/words/PowerPointUI.h"

#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "lesson/SimpleBaseLogic.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(PowerPointUI, QSimpleBaseUI, Picture, FirstLayer, SecondLayer, WordLayer, ShowCharText, ShowWordText,
    ShowSentenceText, FirstImage, SecondImage, Next)

static std::string Marked(const std::string& text, const std::string& key)
{
    return key.empty() ? text : Replace(text, key, "<color=red>" + key + "</color>");
}

// A slide shows what there is of its picture, its word and its sentence.
void PowerPointUI::Build()
{
    const auto show = [this](Ptr<Image> image, const std::string& picture) {
        image->SetSprite(KiteResManager::Instance()->LoadCourseSprite(this, picture, image));
    };
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    const OptionData nothing, &word = options.size() > 1 ? *options[1] : nothing,
                              &sentence = options.size() > 2 ? *options[2] : nothing;
    show(FirstImage, SimpleData->OfAnswer(&OptionData::PicName));
    show(SecondImage, word.PicName);
    if (!FirstImage->GetSprite()) {
        FirstImage->SetSprite(SecondImage->GetSprite());
        SecondImage->SetSprite(nullptr);
    }
    ShowCharText->SetText(SimpleData->ConfigAnswer);
    ShowWordText->SetText(Marked(word.Option, SimpleData->ConfigAnswer));
    ShowSentenceText->SetText(Marked(sentence.Option, SimpleData->ConfigAnswer));

    FirstLayer->alpha = 1;
    SecondLayer->alpha = WordLayer->alpha = 0;
    BtnClickNum = 0;
    if (!FirstImage->GetSprite()) { // the words stand alone, from the start
        Picture->SetShown(false);
        WordLayer->GetNode().SetLocalPosition({ 0, WordLayer->GetNode().LocalPosition().y, 0 });
        WordLayer->alpha = 1;
        BtnClickNum = 1;
    }
    Next->interactable = true;
    Next->click.Set(Bind(this, &PowerPointUI::BtnNextLayer));
}

void PowerPointUI::BtnNextLayer()
{
    if (IsCanCtrl && !ThisQIsOver)
        LayerChangeAlpha(++BtnClickNum);
}

Task<> PowerPointUI::LayerChangeAlpha(int index)
{
    Next->interactable = false;
    if (index == 1) {
        MoveXTo(Picture, -Picture->Width() / 2, 0.8s);
        co_await FadeTo(WordLayer, 1, 0.8s)->End(Ct());
    } else if (index == 2 && SecondImage->GetSprite()) {
        co_await FadeTo(FirstLayer, 0, 0.8s)->End(Ct());
        co_await FadeTo(SecondLayer, 1, 1.5s)->End(Ct());
    } else {
        ThisQIsOver = true;
        OnAnswerEnd();
        co_return QuestionSuccess();
    }
    Next->interactable = true;
}

}
