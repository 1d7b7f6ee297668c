#pragma once
#include "lesson/SimpleBaseLogic.h"
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class SingleWordGuideCtrl;

class FunTurnTableLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    float LimitedTime = -1;
    int StarNum = 0;
    std::string Option, OptionPath;

    void StartLogic(Shared<DataBase> data) override;
    void ClearReport() { } // it keeps nothing
};

// Where a wheel will stop.
struct TurnTableParams : BaseEventParams {
    HAS_FIELDS
    int WordIndex = 0; // of the option
    int DiffIndex = 0; // 0: at its picture, which is easy; 1: at its word
    int AngleNum = 0; // how far it turns for that, in degrees
};

NAMED_ENUM(TurnTableType, Word, Icon)

struct WordData {
    TurnTableType TurnType = TurnTableType::Word;
    std::string OptionWord, OptionRes; // the word, and the name of its picture
    int Angle = 0; // of its sector, in degrees
};

// What stands in a sector of the wheel.
class WordImageItem final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> Icon;
    Ptr<Text> Word;

    void SetImgAndText(Ptr<BaseUI> baseUi, const WordData& data, int fontSize);
};

// Each option has two sectors of a wheel: its word, and left of it its picture. The pupil sets it going, and it stops
// at one of them. There is a wheel for each number of options, the smallest for two.
class FunTurnTableUI final : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<SingleWordGuideCtrl> GuideImage; // the wheel
    Ptr<Node> ItemParent; // holds what stands in the sectors
    Ptr<WordImageItem> Item; // the original of what stands in a sector
    Ptr<Button> StartBtn;

    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }
    Task<> PlayStartAudio() override;

protected:
    void Build() override;

private:
    void InitStartBtn();
    void InitItem();
    int SectorAngle() const; // in whole degrees
    void RandomAnswer();
    Task<> StartBtnCall();

    List<Ptr<WordImageItem>> ItemListUI;
    int sector = 0; // the one to stop at
};

}
