#pragma once
#include "engine/core/Task.h"
#include "foundation/gearlib/MonoSingleton.h"

namespace QuillbayTemplate {

using namespace engine;

// The first scene of the player inside a host app: waits until that has named a lesson, opens its scene, and takes
// everything back when the pupil leaves. Then it waits for the next one.
class SDKManager : public GearLib::MonoSingleton<SDKManager> {
    HAS_FIELDS
public:
    void WhenCreated() override;
    void WhenStarted() override { StartLoadQuillbay(); }

    void ReleaseAndUnload(); // and the host app is told
    void ReleaseOrvix();

private:
    Task<> StartLoadQuillbay();
    Task<> LoadQuillbayScene();
};

// The scenes of the program.
namespace PlayerScenes {
enum Scene { Launch, SdkLesson, PackagedLesson };
void SetList();
}

// What every launch begins with: nothing of the one before is left but reports on their way.
void ReleaseModule(bool keepsReports);

}
