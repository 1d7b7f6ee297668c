#pragma once
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/QFunBaseUI.h"
#include "questions/fun/QFunSecondBaseUI.h"

#include <set>

namespace engine {
class ScrollView;
}

namespace QuillbayTemplate {

class FunGuideBase;
class FunSpineItem;

// Goes through a picture book, in both directions.
class FunPicBookContainerLogic : public FunLogicBase {
    HAS_FIELDS
public:
    bool CanJumpNextPage() const { return series->NowIndex + 1 < QuestionCount(); }
    bool CanJumpBeforePage() const { return series->NowIndex > 0; }
    void JumpBeforeQuestion();
    void QuestionSuccess() override;
    Vec3 GetUiDirection() const { return { _isJumpNextQuestion ? 1.f : -1.f, 0, 0 }; } // of the last page turn

private:
    bool _isJumpNextQuestion = true;
};

// Each page can have a background of its own.
class FunPicBookContainer : public QFunBaseUI {
    HAS_FIELDS
public:
    std::string GetBgName() override;
};

// A page of a picture book. It is read aloud, and the word that is heard is red; characters do something when they are
// tapped. When all that has been heard and seen, the page turns by itself; a finger can turn it at any time.
class FunPicBookUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<FunSpineItem> MainItem; // the first of the characters
    Ptr<FunGuideBase> GuideItem; // the first of those who show what can be tapped, one for each character
    Ptr<Text> sentence;
    Ptr<ScrollView> Content; // the sentence in it
    Ptr<Node> Paper; // around that
    float least = 100, most = 220; // of a sentence that is seen at once, in whole lines
    Ptr<Button> PlayBtn, PuaseBtn; // one of them is there
    Ptr<Button> Corner; // there is another page
    float DurPixel = 100; // a finger that goes further to the side turns the page
    float guideTime = 5, endTime = 2; // seconds until they show it again, and until the page turns

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }
    void JumpNextQuestion();
    void JumpBeforeQuestion();

    void EveryFrame() override;
    void AfterFrame() override;

protected:
    void Build() override;

private:
    Ptr<FunPicBookContainerLogic> Book() const { return WholeLogic.As<FunPicBookContainerLogic>(); }

    void WordDataSet();
    int WordAt(double time) const; // -1: none yet
    void ShowWord(int word);
    void ShowLine(size_t place);

    void PlaySound();
    void OnSoundOver();
    void PlayBtnCall();
    void PuaseBtnCall();
    void ResetBtnState(bool showPlay);

    void HitSpineItem();
    void HitSpineRightAniAfter();
    void PlayGuideAni();
    void GuideStartAniEnd(Ptr<FunGuideBase> guide);
    void StartGuiderTimer();
    void StartEndTimer();
    bool IsHitedAll() const;
    bool IsPlayOverAll() const;

    void Swipe(Vec2 way);
    void NextQuestion();
    void GameEndClear();

    List<Ptr<FunSpineItem>> mainBodyList;
    List<Ptr<FunGuideBase>> guideList;

    struct Word {
        size_t start, length;
    };
    std::string textStr; // with what parts the words
    List<Word> strList;
    List<double> timeList; // when each is heard
    int index = -1; // of the red one
    std::string _audioSourceCode;

    bool isGameOver = true; // the page is not running
    bool isPlayOver = true; // it has been read
    bool isFristOver = false; // a page has, since the book was opened
    bool isPause = false;
    double guideTimer = never, endTimer = never; // when they are due
    static constexpr double never = std::numeric_limits<double>::infinity();
    std::set<int> fingers; // that came down on this page
};

}
