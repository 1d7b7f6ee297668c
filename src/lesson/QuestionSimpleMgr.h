#pragma once
#include "screens/stack/QuestionStage.h"

namespace engine {
class Image;
class Sprite;
class Tween;
}

namespace QuillbayTemplate {

class QSimpleBaseUI;
class QuestionBaseUI;

// The stage of the simple questions. One after the other slides in while the one before slides out, and the background
// that they share changes with them when it should.
class QuestionSimpleMgr : public QuestionStage {
    HAS_FIELDS
public:
    Ptr<Image> ImageBg;
    Ptr<Node> Content; // above the questions' screens

    bool Takes(BaseUI& next) const override;
    void Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data) override;
    Task<> Translate(Ptr<BaseUI> current, Ptr<BaseUI> next) override;
    void WhenDisabled() override;

protected:
    virtual Task<> Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next);

    void ShowBackground(Ptr<QuestionBaseUI> current, Ptr<QSimpleBaseUI> next);
    void RemoveBackground(); // it slides out; the next one comes anew
    virtual Ptr<Sprite> LoadBackground(const std::string& name);

private:
    bool ChangeBackground(const std::string& name, bool slides); // false when there is none of this name
    Ptr<Sprite> Background(const std::string& name);
    void GetNextReady();

    std::string _imageName; // of what ImageBg shows
    Map<std::string, Ptr<Sprite>> backgrounds; // the last few, the newest at the end: they often come again
    int _imageBgIndex = 0, _imageMax = 0;
    Ptr<Tween> bgMove;
};

}
