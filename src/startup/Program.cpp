#include "app/AppResponse.h"
#include "app/NativeBridge.h"
#include "engine/core/Loop.h"
#include "engine/graphics/TextLayout.h"
#include "engine/host/Host.h"
#include "engine/host/Window.h"
#include "launch/LessonData.h"
#include "reporting/ReportOutbox.h"
#include "startup/SDKManager.h"

// What a host app runs.
namespace QuillbayTemplate {

static void LoadScene(std::optional<std::string> launchParameters)
{
    PlayerScenes::SetList();
    Scenes::Load(PlayerScenes::Launch);
    if (Scenes::Roots().empty())
        throw std::runtime_error("the player's own files are not in " + Folders::Assets());
    if (!launchParameters)
        return; // the host will send them
    if (!launchParameters->empty()) {
        Scenes::Find<AppResponse>()->RecesiveAppMsg(*launchParameters);
        if (!LessonData::instance().ReceiveAppDataOver)
            throw std::runtime_error("the launch parameters are no JSON record");
        return;
    }
    Scenes::Find<SDKManager>()->Destroy(); // nobody will ask for another lesson
    NativeLinker::HideLaunchSplash();
    Scenes::Load(PlayerScenes::PackagedLesson);
}

static void Start(std::optional<std::string> launchParameters)
{
    constexpr const char* title = "Courseware";
    Window::Create(title, true);
    LoadScene(std::move(launchParameters));
    // By then a packaged lesson has asked for its first pictures: they are decoded while the card gets ready.
    for (int frame = 0; frame < 4; ++frame)
        Loop::RunFrame(0);
    // The first text loads the library that shapes texts. Like the display's driver, that has to be there when the run
    // begins, or a program that ends takes it away from the player.
    TextLayout("1", { .font = Font::For("1") });
    if (!Window::Open(title, true))
        throw std::runtime_error("there is nothing to draw on");
}

static void End()
{
    ReportOutbox::instance().LetArrive(1s);
    ReleaseModule(false);
}

static const Host::Entry entry(&Start, &End);

}
