#pragma once
#include "screens/stack/UIBaseManager.h"

namespace engine {
class Image;
class Tween;
}

namespace QuillbayTemplate {

class QSimpleBaseUI;
class QuestionBaseUI;
struct DataSimple;

// The stage of the simple questions. One after the other slides in while the one before slides out, and the background
// that they share changes with them when it should.
class QuestionSimpleMgr : public QuestionStage {
    HAS_FIELDS
public:
    Ptr<Image> ImageBg;
    Ptr<Node> Content; // above the questions' screens

    bool Takes(BaseUI& next) const override;
    Task<> Translate(Ptr<BaseUI> current, Ptr<BaseUI> next, Shared<OpenCourseEventParams> params) override;
    void WhenDisabled() override;

private:
    bool Prepare(Ptr<QSimpleBaseUI> next, Shared<DataSimple> data);
    Task<> Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next);

    void ShowBackground(Ptr<QuestionBaseUI> current, Ptr<QSimpleBaseUI> next);
    bool ChangeBackground(const std::string& name, bool slides); // false when there is none of this name

    Ptr<QuestionBaseUI> remaining; // still on stage, since the question after it could not be shown
    std::string _imageName; // of what ImageBg shows
    int _imageBgIndex = 0, _imageMax = 0;
    Ptr<Tween> bgMove;
};

}
