#include "engine/core/Json.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"

// The player of the smallest host app.
namespace engine {
namespace {

struct Greeter : Component {
    HAS_FIELDS
    std::string greeting;
    void Greet(std::string name) { Host::Call("host", "Greet", greeting + ", " + name + "!"); }
};
FIELDS(Greeter, Component, greeting, &Greeter::Greet)

void Start(std::optional<std::string> launchParameters)
{
    FromJson(*Scenes::Create("Greeter")->Add<Greeter>(), launchParameters.value());
}

const Host::Entry entry(&Start, [] { });

}
}
