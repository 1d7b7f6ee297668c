#pragma once
#include "lesson/SlidingStage.h"

namespace engine {
class Image;
class Sprite;
class Tween;
}

namespace QuillbayTemplate {

class QSimpleBaseUI;

// The stage of the simple questions. The background that they share changes with them when it should.
class QuestionSimpleMgr : public SlidingStage {
    HAS_FIELDS
public:
    Ptr<Image> ImageBg;
    Ptr<Node> Content; // above the questions' screens

    bool Takes(BaseUI& next) const override;
    void Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data) override;
    void WhenDisabled() override;
    // A question and the background that it shares make room for a screen of another kind.
    void SimpleTranslateFunUi(Ptr<QSimpleBaseUI> current, Ptr<QuestionBaseUI> next);

protected:
    void Arrange(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next) override;
    void Started() override; // the next background is got ready

    void ShowBackground(Ptr<QuestionBaseUI> current, Ptr<QSimpleBaseUI> next);
    void RemoveBackground(); // it slides out; the next one comes anew
    virtual Ptr<Sprite> LoadBackground(const std::string& name);

private:
    bool ChangeBackground(const std::string& name, bool slides); // false when there is none of this name
    int IndexAfter(const Shared<DataBase>& before, const Shared<DataBase>& next); // also counts the backgrounds
    Ptr<Sprite> Background(const std::string& name);

    std::string _imageName; // of what ImageBg shows
    Map<std::string, Ptr<Sprite>> backgrounds; // the last few, the newest at the end: they often come again
    int _imageBgIndex = 0, _imageMax = 0;
    Ptr<Tween> bgMove;
};

}
