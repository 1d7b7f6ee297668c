#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Fields.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

using namespace engine;

struct BaseEventParams;

// Every setting, one line each: its kind, its name, the built-in value, the key under which the server may change it,
// and how the server's value is taken: Same, or Seconds when it comes in milliseconds. "zi" is for reading single
// characters and words, "ju" for sentences.
#define REMOTE_SETTINGS(DO)                                                                                            \
    DO(int, asynDownloadCount, 2, asynDownloadCount, Same) /* downloads at the same time */                            \
    DO(int, downloadTimeOut, 40000, downloadTimeOut, Same) /* milliseconds, of every request */                        \
    DO(int, tryErrorNumber, 2, tryErrorNumber, Same) /* tries of one download */                                       \
    DO(int, noMicphoneJumpQuesTime, 3, noMicphoneJumpQuesTime, Seconds) /* then a question without microphone ends */  \
    DO(int, muteOuttime, 5, muteOuttime, Seconds) /* of silence from the start end a recording */                      \
    DO(bool, dotOnOff, false, dotOnOff, Same) /* usage reports */                                                      \
    DO(bool, logOnOff, false, logOnOff, Same) /* log upload */                                                         \
    DO(int, OneStarScore, 30, oneStarScore, Same) /* from here on two stars */                                         \
    DO(int, TwoStarScore, 70, twoStarScore, Same) /* from here on three */                                             \
    DO(float, ReadFollowWaitForXfResult, 6, readFollowWaitForXResult, WholeMilliseconds)                               \
    DO(int, failedStarNum, 2, failedStarNum, Same) /* when the speech service never answered */                        \
    DO(float, checkReceiveVolume_zi, 0.5f, checkReceiveVolume_zi, Same) /* from this level on it is a voice */         \
    DO(float, recSpaceTime_zi, 0.5f, recSpaceTime_zi, Seconds) /* between two looks at the level */                    \
    DO(float, recordMaxTime_zi, 10, recordMaxTime_zi, Seconds)                                                         \
    DO(int, muteMaxNum_zi, 3, muteMaxNum_zi, Same) /* silent looks in a row end a recording */                         \
    DO(float, checkReceiveVolume_ju, 0.5f, checkReceiveVolume_ju, Same)                                                \
    DO(float, recSpaceTime_ju, 0.5f, recSpaceTime_ju, Seconds)                                                         \
    DO(float, recordMaxTime_ju, 10, recordMaxTime_ju, Seconds)                                                         \
    DO(int, muteMaxNum_ju, 3, muteMaxNum_ju, Same)                                                                     \
    DO(float, wordMatchScore, 30, wordMatchScore, Same) /* from here on a word counts as read */

struct AzureConfig : Record {
    HAS_FIELDS
    std::string address, token, key;
};

// The server's block; what it leaves out stays as it is.
struct SdkGameRunConfig : Record {
    HAS_FIELDS
#define SERVER_VALUE(Kind, name, start, key, taken) std::optional<Kind> key;
    REMOTE_SETTINGS(SERVER_VALUE)
#undef SERVER_VALUE
    std::optional<bool> speechRecOnOff;
    std::string writeSimpleKeyPointsOffset; // received, and not used
    std::optional<bool> xfVoiceOnOff;
    Shared<AzureConfig> azure;
};

// Values that the server may tune while a lesson starts. Everything runs without it. The instance lives as long as the
// server's values hold: until the module is unloaded.
class RemoteConstants : public GearLib::Singleton<RemoteConstants> {
public:
#define SETTING(Kind, name, start, key, taken) static inline Kind name = start;
    REMOTE_SETTINGS(SETTING)
#undef SETTING
    static inline bool xfVoiceOnOff = false; // the web-socket speech service
    static inline Shared<AzureConfig> azureConfig;
    static inline Map<std::string, int> writeSimpleKeyPointsOffset { { "去", 50 }, { "比", 50 } }; // others: 100

    static int downloadTimeOut_s() { return downloadTimeOut / 1000; }

    static void RemoteConfig(const Shared<SdkGameRunConfig>& config);

    static inline Callback<void(bool)> WhenLogSwitched; // told each time the server sets it

private:
    void OrvixUnload(Shared<BaseEventParams>);
    void BeforeDestroy() override;
};

// Where the lesson pages for browsers lie, when the game configuration does not say.
namespace UrlConstant {
std::string EnvUrl();
std::string HomeWorkUrl();
const char* BusinessUrl(int appId); // a part of the path; empty for other products
}

// Events of the in-class screens.
namespace ClassInConstant {
inline constexpr const char* SendTemplateEvent = "SendTemplateEvent";
inline constexpr const char* ReceiveTemplateEvent = "ReceiveTemplateEvent";
inline constexpr const char* QuestionTimeEnd = "QuestionTimeEnd";
inline constexpr const char* SyncTemplateEvent = "SyncTemplateEvent";
}

// Messages of the live class's pages.
namespace ClassLiveConstant {
inline constexpr const char* JumpToQum = "jumpToQum";
inline constexpr const char* PreloadQNum = "PreloadQNum";
inline constexpr const char* ShowOrvixPage = "showOrvixPage";
inline constexpr const char* OrvixLoadComplete = "orvixLoadComplete";
}

}
