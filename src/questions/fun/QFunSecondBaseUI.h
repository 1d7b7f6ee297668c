#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "screens/Music.h"

#include <set>

namespace QuillbayTemplate {

class FunLogicBase;
class FunScene;
class SoundManager;
struct FunEventData;

// Waits for what is shown; not for ever, whatever the records say, and also if it fails.
Task<> SeeOut(Task<> show, CancelToken ct);

// What the pages of fun activities share, whichever kind of screen they are otherwise. One page plays all questions of
// an activity: Build() sets up each.
template<class Screen>
class FunPage : public Screen {
public:
    Ptr<FunLogicBase> FunLogic() const;
    const FunEventData& EventData() const; // what the questions share
    Ptr<FunScene> Scene() const;
    bool IsFirst() const; // of the activity's questions

    // The activity's, until the page stops it or closes: begun with the first question, it can go on to the last.
    void PlayMusic();
    void StopMusic() { music.Stop(); }

    // What is heard of a page ends with it.
    Task<> PlayAudio(std::string source) override;
    Task<> PlayUISound(std::string source) override;
    void WhenDisabled() override;

protected:
    // Of the question's sound that has just begun: what a page says, or sings, ends with it.
    std::string KeepSoundCode();
    // What is told before there is anything to play with: a touch ends it.
    Task<> Tell(Task<> words);

private:
    void StopUISounds();

    Ptr<SoundManager> sounds;
    std::string soundCode;
    std::set<std::string> uiSounds; // played so far
    Music music;
};

class QFunSecondBaseUI : public FunPage<QSimpleBaseUI> {
    HAS_FIELDS
};

}
