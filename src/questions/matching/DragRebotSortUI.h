#pragma once
#include "questions/matching/DragSortUI.h"

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

// The places are the cars of a train: it comes when the class starts, and leaves when it is loaded. Whoever comes late
// gets the state of the others' screens.
class DragRebotSortUI final : public DragSortUI {
    HAS_FIELDS
public:
    Ptr<AlphaGroup> TextItemCanvasCroup; // of the words, which come after the train
    Ptr<Image> GuideImage, GuideMsgImage; // what is to be done, before the start
    Ptr<Image> StartBtnImage; // in place of the button's words

    bool HasBegun() const override;
    Shared<TemplateMirror> GetTemplateMirrorStr() override;
    void SetTemplateMirrorStr(Shared<TemplateMirror> templateMirror) override;
    Task<> PlayStarUI(int starnum) override;

protected:
    void Build() override;
    void Begin(int seed) override;

private:
    Task<> PlayCarMoveIn();
    Task<> Drive(float to); // from the left, in widths of the screen
    void PlayCars(const char* animation);
};

}
