#pragma once
#include "questions/matching/DragSortUI.h"

namespace engine {
class AlphaGroup;
class Figure;
class FigureData;
}

namespace QuillbayTemplate {

class SpineAniPlayCtrl;

// A car of the train: a place for a word, on a figure that is another one when it is loaded.
class RebotEmptyWordItem final : public Component {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::SpineAniPlayCtrl> SpineAniPlayCtrl;
    std::string CarNullIdle, CarFullIdle, CarNullMove, CarFullMove, AddBox; // its animations
    Ptr<AlphaGroup> CarHoleCanvasGroup; // the empty place, which comes with the words

    bool IsFull = false;

    void Init(Ptr<FigureData> own); // of the question's scene, if it has one
    Task<> ShowWord(); // it is loaded
    void PlayIdle();
    void PlayMove();
    void PlayCarHoleShowAni();
};

// The places are the cars of a train: it comes when the class starts, and leaves when it is loaded. Whoever comes late
// gets the state of the others' screens.
class DragRebotSortUI final : public DragSortUI {
    HAS_FIELDS
public:
    Ptr<AlphaGroup> TextItemCanvasCroup; // of the words, which come after the train
    Ptr<Image> GuideImage, GuideMsgImage; // what is to be done, before the start
    Ptr<Node> GuideChick; // in place of both
    Ptr<Image> StartBtnImage; // in place of the button's words
    Ptr<Figure> BoardSkeletonAni; // around the question's picture, where the scene has one
    std::string PlayQuestionIconMoveInAni; // with which the board comes; else the first that it has

    bool HasBegun() const override;
    Ptr<Node> PlaceAt(const DragItem& item, Vec2 pixel) const override;
    Shared<TemplateMirror> GetTemplateMirrorStr() override;
    void SetTemplateMirrorStr(Shared<TemplateMirror> templateMirror) override;

protected:
    void Build() override;
    Task<> Open() override;
    Task<> Leave() override;
    void PutWord(Ptr<DragItem> item, int before) override;

private:
    Task<> PlayCarMoveIn();
    Task<> PlayShowOption();
    Task<> Drive(float to); // from the left, in widths of the screen
    List<Ptr<RebotEmptyWordItem>> Cars() const { return PlaceParent->AllBelow<RebotEmptyWordItem>(true); }
};

}
