#pragma once

// What the deployment and the build say about the player itself.
namespace QuillbayTemplate::PackagedConfig {

bool Load(); // into LessonData; false when there is no game configuration
bool HasContentServers(); // in this launch's environment

}
