#pragma once
#include "engine/core/Task.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "resources/LangManager.h"
#include "startup/TotalFlowMag.h"

namespace QuillbayTemplate {

struct ResConfigItemData;

// A step of the start-up. It may take long; a machine that is gone by then, or has gone on, is left alone. Their order
// is that of the list in TotalFlowMag.cpp.
class StartupState : public GearLib::IState<Shared<TotalFlowContext>>,
                     public std::enable_shared_from_this<StartupState> {
public:
    std::weak_ptr<TotalFlow> sm;
    Shared<TotalFlowContext> context;
    std::string name;
    void (*log)(std::string_view) = &QuillDebug::LogNet; // that it has begun

    void OnEnter() final { Enter(); }

protected:
    virtual Task<bool> Run() = 0; // false: the start-up does not go on from here by itself
    virtual bool IsNeeded() const { return true; } // a failure here means that there is no lesson to play

    bool IsCurrent() const;

    // The lesson cannot be entered as usual; the error manager knows whether there is another way.
    void Fail(ClassErrorStatus status);

    // On the loading screen, if there is one.
    void ShowStatus(LMap text) const;
    void ShowNoStatus() const;

    // Puts a file that the server names into the folder of its item. False when it doesn't come whole: then what was
    // there before has stayed.
    Task<bool> Fetch(Shared<ResConfigItemData> item, bool showsProgress);

private:
    Task<> Enter();
};

// A step without which there is a lesson all the same.
class OptionalStep : public StartupState {
protected:
    bool IsNeeded() const final { return false; }
};

#define STEP(Name, Kind)                                                                                               \
    class Name final : public Kind {                                                                                   \
        Task<bool> Run() override;                                                                                     \
    };

STEP(MoveStreamingAssetState, OptionalStep) // the speech tool that ships with the player
STEP(PreloadConfigState, StartupState) // the player's own configuration and texts
STEP(InitState, StartupState) // the lesson's managers, once the host app has named it
STEP(CheckLocalResState, OptionalStep) // removes what is stored and can't be used
STEP(OpenInitUiState, OptionalStep) // the loading screen and the tool bar
STEP(CheckUpdateSdkState, OptionalStep) // a player that is too old gets no further
STEP(ReqLessonDataState, StartupState) // what the lesson consists of
STEP(LoadPatchState, OptionalStep) // code that is newer than this version of the player
STEP(LoadSpeechSdkState, OptionalStep) // the offline speech tool that the server names, if any

// Brings the lesson's files onto the device, and watches the network meanwhile. The loading screen enters the class.
class LoadAssetState final : public StartupState {
public:
    void OnUpdate() override;

private:
    Task<bool> Run() override;
    void GiveUp(ClassErrorStatus status);

    bool _listenerState = false; // it watches
    double timer = 0;
};

STEP(EnterClassState, StartupState) // the first question

// For a start-up that wants to know first of all where the lesson comes from; ours finds out when it asks for it.
STEP(CheckClassTypeState, StartupState)
#undef STEP

}
