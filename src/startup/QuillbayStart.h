#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"

namespace QuillbayTemplate {

using namespace engine;

// The one component that the program starts with. It drives the framework's scheduler and tells everybody when the app
// goes to the background and comes back.
class QuillbayStart : public Component {
    HAS_FIELDS
public:
    Ptr<Canvas> UiCanvas; // of all screens
    Ptr<Canvas> TopUiCanvas; // above it; need not be there
    Ptr<Canvas> SDKUIContainerCanvas; // of the tools that a host app gets; need not be there
    Ptr<Node> LoadingLayer;
    Ptr<Camera> MainCamera2D;
    Ptr<Camera> MainCamera3D; // of games that have depth; need not be there

    static Ptr<QuillbayStart> Instance() { return _instance; }

    // All layers are seen with the one, and the other rests.
    void Set2DCamera();
    void Set3DCamera() { SetCamera(MainCamera3D, MainCamera2D); }

    virtual Task<> Init(); // the lesson, the resource manager and the lesson's data are there already
    virtual Task<> StartLesson();

    void WhenCreated() override { _instance = this; }
    void WhenStarted() override { Init(); }
    void EveryFrame() override;
    void AfterFrame() override;
    void EveryStep() override;
    void WhenInBackground() override;
    void WhenInForeground() override;

private:
    void SetCamera(Ptr<Camera> used, Ptr<Camera> resting);

    static inline Ptr<QuillbayStart> _instance;
};

}
