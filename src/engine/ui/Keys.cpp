/*
 * Collects key events as they come and hands them over once per frame, in the input phase, so that
 * the answers stay the same until the next one.
 */
#include "engine/ui/Keys.h"

#include "engine/core/Loop.h"

#include <string>
#include <utility>

namespace engine::Keys {

static std::string waitingDown, waitingUp, down, wentDown, wentUp;

static void Run()
{
    wentDown = std::exchange(waitingDown, {});
    wentUp = std::exchange(waitingUp, {});
    // Downs come before ups: a key tapped between two frames is not left in down, yet IsDown still
    // sees it in wentDown. Erase drops repeated presses, too.
    for (char key : wentDown)
        down += key;
    for (char key : wentUp)
        std::erase(down, key);
}
static const Loop::Join joined(Loop::Phase::Input, &Run);

static bool Has(const std::string& keys, char key) { return keys.find(key) != keys.npos; }

void Press(char key) { waitingDown += key; }
void Release(char key) { waitingUp += key; }
bool WentDown(char key) { return Has(wentDown, key); }
bool IsDown(char key) { return Has(down, key) || Has(wentDown, key); }
bool WentUp(char key) { return Has(wentUp, key); }
void Reset()
{
    for (std::string* keys : { &waitingDown, &waitingUp, &down, &wentDown, &wentUp })
        keys->clear();
}

}
