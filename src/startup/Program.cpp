#include "app/AppResponse.h"
#include "engine/graphics/Window.h"
#include "engine/host/Host.h"
#include "launch/LessonData.h"
#include "reporting/ReportOutbox.h"
#include "startup/SDKManager.h"

// What a host app runs.
namespace QuillbayTemplate {

static void Start(std::optional<std::string> launchParameters)
{
    if (!Window::Open("Courseware", true))
        throw std::runtime_error("there is nothing to draw on");
    PlayerScenes::SetList();
    Scenes::Load(PlayerScenes::Launch);
    if (Scenes::Roots().empty())
        throw std::runtime_error("the player's own files are not in " + Folders::Assets());
    if (!launchParameters)
        return; // they come as a message
    if (!launchParameters->empty()) {
        Scenes::Find<AppResponse>()->RecesiveAppMsg(*launchParameters);
        if (!LessonData::instance().ReceiveAppDataOver)
            throw std::runtime_error("the launch parameters are no JSON record");
        return;
    }
    Scenes::Find<SDKManager>()->Destroy(); // nobody will ask for another lesson
    Scenes::Load(PlayerScenes::PackagedLesson);
}

static void End()
{
    ReportOutbox::instance().LetArrive(1s);
    ReleaseModule(false);
}

static const Host::Entry entry(&Start, &End);

}
