#pragma once

namespace engine {

// For a player that is no part of a host app: this machine answers in its place. The one argument is the launch
// parameters, as JSON or as a file that holds them. What it returns is the program's exit code.
int RunOnDesktop(int count, char** arguments);

}
