#pragma once
#include "lesson/SimpleBaseLogic.h"
#include "screens/KiteTimer.h"
#include "speech/VoiceResult.h"

namespace engine {
class AudioClip;
}

namespace QuillbayTemplate {

struct PreviewFlashCard;

// The pupil hears a text and reads it aloud. The speech services that there are listen, and the score of the better one
// becomes stars; who earned only one reads a second time. Results come when they come: each belongs to the reading that
// it judges. The steps of a reading are the screen's; a kind of question that differs overrides what it does otherwise.
class ReadFollowLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    static constexpr int MaxMuteNum = 3; // quiet moments in a row end a reading
    static constexpr int MaxSoundRecordTime = 10; // seconds
    static constexpr int MaxReadFollowTimes = 2; // readings of a question

    RecordCharacter Character; // the text to read, as each service wants it
    bool IsPlayingGuide = false; // somebody shows how: no recording starts by itself
    bool IsPlayingRecord = false; // the pupil hears itself
    bool IsRecording = false;
    bool MuteType = false; // a voice was heard in this reading
    float TempMaxTime = MaxSoundRecordTime; // seconds that a reading may last, from its first sound on

    void Init() override;
    void StartLogic(Shared<DataBase> data) override;
    void InitData(); // for a new question
    int CalculateStarNum() override;
    bool IsSentence() const;

    // ---- A reading

    void StartRecord();
    bool CanBeHandedIn() const; // by a tap
    // From now on the recording ends by itself, and the action tells: when the pupil has finished, or says nothing, or
    // after the time that is given. Without mute detection only the time counts.
    void IsMuteVoice(Action overAction, int maxTime, bool isOpenMute);
    void RecordStopItAndSave(); // it is judged
    void StopRecord(bool isSave); // it is judged, or thrown away
    void CancelTimer(); // it no longer ends by itself
    void ResetData();
    void GameAgainData(); // before the second one

    int GetReadFollowTimes() const { return _curReadFollowTimes; } // readings that were handed in
    bool IsReadAgain();

    Ptr<AudioClip> ResultVoiceClip() const; // the last recording
    void PlayRecordAudio(Action callBack);
    void ClearMicAudioClip();

    // ---- What the services say

    bool IsResultBack() const { return _isXfResultBack || _isXsResultBack; }
    bool IsXfResultBack() const { return _isXfResultBack; }
    bool IsResultOwed() const; // one may still come
    Shared<QuillbayTemplate::VoiceResultData> VoiceResultData(); // the better one of the last reading
    Shared<QuillbayTemplate::VoiceResultData> VoiceXfResultData() const;
    Shared<QuillbayTemplate::VoiceResultData> VoiceXsResultData() const;

    // ---- Reports

    Shared<PreviewFlashCard> PreviewFlashCardData;

    void SendXfReportData(); // after each reading
    void SendReportData() { ReportData(); } // at the end of the question
    void SDKNoMicReprotData(); // it was passed over, since nothing may be recorded
    void SetThisPreViewReadFollowData(); // adds a reading of a flash card

    void ReportData() override;
    std::string DefaultDataXmlStr() const;
    std::string GetReportPicPath() override;
    int GetReportReadNum() override { return _readNum; }
    std::optional<Bytes> GetVoiceBytes(int index) override;
    std::string GetXfResult() override;
    std::string GetXsResult() override;
    float GetXfScore() override;
    float GetXsScore() override;
    float GetScore() override;
    float GetDimensionVal() override { return GetScore(); }
    int GetUseLineType() override;
    bool IsUseOffLine() override;
    void GetRemarks(DataSimple& data, ReportRemarks& remarks) override;
    float GetCurrentXfScore() override;
    float GetCurrentXsScore() override;
    float GetCurrentAzureScore() override { return GetCurrentXfScore(); }
    std::string GetCurrentSid() override;
    std::string GetCurrentJson() override;
    int64_t GetCurrentStartTs() override;
    int64_t GetCurrentEndTs() override;

protected:
    void ReportAnswer() override;
    void ReportNow(); // an answer that still waits for its recording; before the next question is taken

private:
    using Result = Shared<QuillbayTemplate::VoiceResultData>;
    using Results = List<Result>; // one for each reading, in order

    void MuteDetection();
    void EndByItself(const char* why);

    void XfVoiceResult(EventParams told);
    void XsVoiceResult(EventParams told);
    void AzureVoiceResult(EventParams told);
    void XfDefaultVoiceResult(EventParams told);
    void BackVoiceDataResult(EventParams told);

    static Result NoResult(); // stands for a reading of which nothing is known
    static Result Best(const Results& results);
    Result Current(const Results& results) const; // of the reading that is on
    int64_t AnswerTs() const; // when the service told it

    Results _voiceResultDataList, _voiceXsResultDataList; // of the online services, and of the one on the device
    List<Bytes> _voiceBytes; // the recordings
    List<VoiceData> _defaultData; // the first message of each connection: its Sid says whose results come there
    int _readNum = 1; // of the reading that is on
    int _curReadFollowTimes = 0;
    bool _isXfResultBack = false, _isXsResultBack = false;
    QuillbayConstant::UseLineType _useLineType {};
    int64_t StartTs = 0; // when the last recording was stopped, in milliseconds

    static inline Ptr<ReadFollowLogic> reader; // whose reading the microphone hears
    KiteTimer::Timer _delayTimer, _kiteMuteCheck;
    Action overAction;
    float _muteCheckVolume = 0.5f, _muteCheckInterval = 0.5f;
    int _muteCheckNum = MaxMuteNum, _muteCount = 0; // those so far
    std::optional<double> _startRecordTime, _startVoiceTime;
    double recordingSince = 0;

    bool _waitForBytes = true; // the report may wait for a recording, once
    bool isReportLate = false;
};

// In evaluations the answer is the text that was to be read.
class EvaReadFollowLogic : public ReadFollowLogic {
    HAS_FIELDS
public:
    std::string GetReportCommitContent() override { return CurrentData->OfAnswer(&OptionData::Option); }
};

// For those who greet: it is enough that they say something.
class HelloReadFollowLogic : public ReadFollowLogic {
    HAS_FIELDS
public:
    int CalculateStarNum() override;
};

}
