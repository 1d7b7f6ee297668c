#pragma once
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class CountIn;
class ItemBase;
class QwItemBase;

// When the right answer has its sound: before or after what it sets going.
NAMED_ENUM(Cheer, Nothing, AtOnce, Afterwards)

// The base of the games in which a word is heard and found among others. Each game has its own scene; what else differs
// stands in their templates.
class FunChoiceUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<CountIn> StartPanel; // at first, when it was said what is to be done; none: the game begins without
    std::string ItemPrefab; // the template of what shows an option, in UI/ItemPrefab/; a lesson can bring its own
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
    template<class T>
    Ptr<T> LoadItem() const
    {
        const Ptr<Node> original = LoadItemPrefab();
        return original ? original->Get<T>() : nullptr;
    }
    // As many as there are places for, with a log line when some are left out; the answer never is.
    List<Shared<OptionData>> OptionsFor(size_t places) const;
    void ShowOptions(const List<Vec2>& places);
    static bool Coincides(const List<Vec2>& places, Vec2 place); // with another one of them
    virtual Task<> PlayEntrance() = 0; // the options come
    virtual Item Answer() const; // none when it cannot be seen
    void OnTap(Ptr<QwItemBase> item);
    void Choose(Item item, Shared<OptionData> option);
    virtual Task<> PlayRight(Item item) = 0;
    virtual Task<> PlayWrong(Item item) = 0;
    virtual Task<> PlayExit() { co_return; } // the options go

    bool WasTried() const; // an option, since the question began
    void End(); // nothing is taken any more

private:
    Ptr<Node> LoadItemPrefab() const;
    Task<> CheckResult(Item item, Shared<OptionData> option);
    Task<> GoOn(Item right);
    void PassOver();

    bool isAsked = false; // the options are there
    bool wasSeen = false; // the answer, in this question
    double lastSeen = 0; // when the answer was
};

}
