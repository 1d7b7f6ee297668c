#pragma once
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class CountIn;
class ItemBase;
class QwItemBase;
struct ConnectMainGuide;

// When the right answer has its sound: before or after what it sets going.
NAMED_ENUM(Cheer, Nothing, AtOnce, Afterwards)

// The base of the games in which a word is heard and found among others. Each game has its own scene; what else differs
// stands in their templates.
class FunChoiceUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<CountIn> StartPanel; // at first, when it was said what is to be done; none: the game begins without
    bool shuffles = false; // the options, else only their places
    bool waitsAfterWrong = false; // until the pupil has seen that it was wrong
    Cheer cheer = Cheer::Afterwards;
    Heard asked = Heard::Answer; // once the options are there

    FunChoiceUI()
    {
        end = Heard::Answer;
        pauseAfterSound = 0.2f;
    }
    bool CanChoose() const { return isAsked && IsCanCtrl && !ThisQIsOver; }
    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override;
    void SetSoundBtEvent() override;
    void EveryFrame() override;

protected:
    using Item = Ptr<ItemBase>; // what shows an option

    void Build() override;
    virtual void BuildScene(); // for all questions of the activity
    // The options at these places. What there is no place or no carrier for is left out, with a log line.
    void ShowOptions(const List<Vec2>& places);
    virtual Task<> PlayEntrance() = 0; // the options come
    virtual Item Answer() const; // none when it cannot be seen
    void OnTap(Ptr<QwItemBase> item);
    void Choose(Item item, Shared<OptionData> option);
    virtual Task<> PlayRight(Item item) = 0;
    virtual Task<> PlayWrong(Item item) = 0;
    virtual Task<> PlayExit() { co_return; } // the options go

    bool WasTried() const; // an option, since the question began
    void End(); // nothing is taken any more
    // What the characters do about a choice, one after the other, until there is another one.
    Task<> PlayConnectMainBodyAni(Map<std::string, Shared<ConnectMainGuide>> connections);

private:
    Task<> CheckResult(Item item, Shared<OptionData> option);
    Task<> GoOn(Item right, bool isEarned);

    bool isAsked = false; // the options are there
};

}
