#pragma once
#include "questions/fun/aloud/FunSecondReadFollowBase.h"

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

class CountIn;
class MovingItem;
class QwItemBase;
class WordPlate;

// The base of the games in which things move past in waves, and one of them has the word. The pupil catches it, the
// word flies to its plate, and is read aloud.
class CatchWordUI : public FunSecondReadFollowBase {
    HAS_FIELDS
public:
    Ptr<CountIn> StartPanel;
    Ptr<WordPlate> ShowTextTxtRoot;
    Ptr<AlphaGroup> VoiceRoot; // the buttons for the reading
    int ITEMS_MAX = 5; // in a wave
    float startGap = 1.7f; // seconds from one to the next

    Task<> PlayStartAudio() override;
    Task<> PlayStemAudio() override { return PlayAudio(Sound(stem)); }
    Task<> PlayOverAni() override;
    void EveryFrame() override;

    bool IsCaught() const { return isCaught; }
    Ptr<MovingItem> Find(bool hasWord) const; // one that can be tapped now, or none

protected:
    using Thing = Ptr<MovingItem>;

    void Build() override;
    virtual int CountItems() { return ITEMS_MAX; }
    // Those of the next wave, at their starts. The right one has the answer; there is nothing for the others.
    virtual List<Thing> PlaceItems(const List<Shared<OptionData>>& options) = 0;
    virtual Task<> Catch(Thing thing) = 0; // lets the word fly
    virtual Task<> Miss(Thing thing);

    Task<> DoClick(Thing thing);
    Task<> FlyRightText(Thing from);

    List<Thing> ItemList;

private:
    Task<> PlayMoving(int count);
    void OnTap(Ptr<QwItemBase> item);
    Task<> ShowWord(Vec3 from, int fontSize);
    std::string Word() const;

    bool isCaught = false;
};

}
