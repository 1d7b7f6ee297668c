#pragma once
#include "questions/fun/aloud/FunSecondReadFollowBase.h"

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

class CountIn;
class FunReadFollowFloatBalloonIMgr;
class MovingItem;
class QwItemBase;
class WordPlate;

// The base of the games in which things move past, and one of them has the word. The pupil catches it, the word flies
// to its plate, and is read aloud.
class CatchWordUI : public FunSecondReadFollowBase {
    HAS_FIELDS
public:
    Ptr<CountIn> StartPanel;
    Ptr<WordPlate> ShowTextTxtRoot;
    Ptr<AlphaGroup> VoiceRoot; // the buttons for the reading
    float wordSpeed = 0; // in world units; none: the word flies for a second

    Task<> PlayStartAudio() override;
    Task<> PlayStemAudio() override { return PlayAudio(Sound(stem)); }
    Task<> PlayOverAni() override;

    Ptr<FunReadFollowFloatBalloonIMgr> Balloons() const; // what moves past
    std::string Word() const;
    void OnTap(Ptr<QwItemBase> item);
    bool IsCaught() const { return isCaught; }
    void ReadAtOnce(); // it is never seen, so that nobody can catch it
    Task<> FlyRightText(Ptr<MovingItem> from);
    void ClickRightBalloon() { StartPlaySound(Sound(again)); } // the word is there

protected:
    using Thing = Ptr<MovingItem>;

    void Build() override;
    virtual Task<> Catch(Thing thing) = 0; // lets the word fly
    virtual Task<> Miss(Thing thing);

    Task<> DoClick(Thing thing);

private:
    Task<> ShowWord(Vec3 from, int fontSize);

    bool isCaught = false;
};

}
