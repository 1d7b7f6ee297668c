#pragma once
#include "engine/core/Task.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "resources/LangManager.h"
#include "startup/TotalFlowMag.h"

namespace QuillbayTemplate {

struct ResConfigItemData;

// A step of the start-up. It may take long; a machine that is gone by then, or has gone on, is left alone.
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
    virtual void GoOn() { }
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

template<class Next>
class StepBefore : public StartupState {
protected:
    void GoOn() final
    {
        if (IsCurrent())
            sm.lock()->template ChangeState<Next>();
    }
};

// A step without which there is a lesson all the same.
template<class Next>
class OptionalStepBefore : public StepBefore<Next> {
protected:
    bool IsNeeded() const final { return false; }
};

#define STEP(Name, Kind)                                                                                               \
    class Name final : public Kind {                                                                                   \
        Task<bool> Run() override;                                                                                     \
    };

// ---- From the last one to the first

STEP(EnterClassState, StartupState) // the first question

// Brings the lesson's files onto the device, and watches the network meanwhile. The loading screen enters the class.
class LoadAssetState final : public StepBefore<EnterClassState> {
public:
    void OnUpdate() override;

private:
    Task<bool> Run() override;
    void GiveUp(ClassErrorStatus status);

    bool _listenerState = false; // it watches
    double timer = 0;
};

STEP(LoadSpeechSdkState, OptionalStepBefore<LoadAssetState>) // the offline speech tool that the server names, if any
STEP(LoadPatchState, OptionalStepBefore<LoadSpeechSdkState>) // code that is newer than this version of the player
STEP(ReqLessonDataState, StepBefore<LoadPatchState>) // what the lesson consists of
STEP(CheckUpdateSdkState, OptionalStepBefore<ReqLessonDataState>) // a player that is too old gets no further
STEP(OpenInitUiState, OptionalStepBefore<CheckUpdateSdkState>) // the loading screen and the tool bar
STEP(CheckLocalResState, OptionalStepBefore<OpenInitUiState>) // removes what is stored and can't be used
STEP(InitState, StepBefore<CheckLocalResState>) // the lesson's managers, once the host app has named it
STEP(PreloadConfigState, StepBefore<InitState>) // the player's own configuration and texts
STEP(MoveStreamingAssetState, OptionalStepBefore<PreloadConfigState>) // the speech tool that ships with the player
#undef STEP

}
