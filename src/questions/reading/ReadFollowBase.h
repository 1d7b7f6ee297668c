#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "screens/KiteTimer.h"

namespace engine {
class Button;
class Image;
}

namespace QuillbayTemplate {

class ReadFollowLogic;

// A screen on which the pupil reads aloud: it hears the text, is recorded, hears itself, and gets its stars. Then it
// reads once more, or the question is over. Every step is an operation of its own, so that a screen can do one of them
// in its own way.
//
//     StartPlaySound  the text is heard, then the recording starts
//     PlayRecord      the recording has ended, by itself or by a button: the pupil hears it
//     TryReadOver     stars; once more, or the end
class ReadFollowBase : public QSimpleBaseUI {
    HAS_FIELDS
public:
    bool isSimpleType = false; // a question of the lesson; activities and games go on by themselves after its end
    bool isOpenMuteVoice = true; // a recording ends when the pupil is silent
    int customRecordTime = 0; // a recording ends after so many seconds; 0: as usual
    Heard again = Heard::Answer; // what is heard before any but the first reading

    // What shows that something is heard, recorded, played back, and that it is not. Any of them may be missing.
    Ptr<Image> SoundNormal, SoundPlay;
    Ptr<Image> MicroIphoneNormal, MicroIphonePlay;
    Ptr<Image> RecordPlayNormal, RecordPlayPlay;
    Ptr<Button> RePlaySoundBtn, MicroIphoneBtn; // the text once more; the pupil has finished

    Ptr<QuillbayTemplate::ReadFollowLogic> ReadFollowLogic; // also the SimpleLogic
    bool IsCanTouchAudioOrMic = false; // the pupil may use the buttons
    bool isTryOver = false; // a reading is being judged: nothing starts it anew

    void RegisterEventMessage() override;
    void WhenDisabled() override;

    virtual void OpenSound(bool isOpen); // the text is heard, or no longer
    virtual void OpenMicroIphone(bool isOpen); // the pupil is heard
    virtual void OpenRecordPlay(bool isOpen); // the pupil hears itself
    virtual void EnableSoundUi(bool isEnable);
    virtual void EnableMicroIphone(bool isEnable);
    void SetNormal(); // as a reading begins
    void PlayRecordInit(); // as a reading ends

    // ---- The steps

    Task<> PlayStemAudio() override;
    virtual Task<> StartPlaySound(std::string audioName);
    virtual Task<> PlayStartFunc(std::string audioName); // only the sound; ends as cancelled when another one starts
    virtual Task<> StartRecord();
    virtual void PlaySound(); // for a new start
    void StopCheckMuilt(); // the recording no longer ends by itself

    virtual Task<> PlayRecord(); // the logic has ended the recording
    virtual Task<> NewPlayRecord(bool isNew); // isNew: its stars have been shown
    Task<> WaitForData(int waitTimes, int maxTime); // until the reading is judged; after the first time under a mask
    virtual Task<> TryNewReadOver(); // the stars
    virtual Task<> TryReadOver();
    virtual Task<> PlayOverAni() { co_return; }

    // ---- Leaving the app

    virtual void AppCallBack();
    virtual void AppCallIn();

protected:
    void Build() override;
    virtual Ptr<QuillbayTemplate::ReadFollowLogic> FindLogic(); // that of the question
    virtual void ReadOver(); // the question has ended
    virtual void AutoNext(); // passes the question over, since nothing may be recorded
    bool CheckRecordPermisson(); // without permission, the question is passed over a moment later
    virtual bool IsSomethingHeard() const; // who comes back then is not disturbed

    void OnReplay();
    void OnMicrophone();
    void StopReading(); // by a button: it is judged
    void StartAnew(const std::string& audioName); // what was recorded does not count
    Task<> ReadAgain();
    Task<> ShowStars(); // with the report, after the last reading

    bool isAgain = false; // decided once for each reading: results may still come

private:
    void CancelAutoNext();

    KiteTimer::Timer autoNext;
    int soundsStarted = 0;
};

}
