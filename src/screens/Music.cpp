/*
 * Plays background music for one owner and remembers whether it started any, so a Stop without a
 * Play does nothing.
 */
#include "screens/Music.h"

#include "screens/SoundManager.h"

namespace QuillbayTemplate {

void Music::Play(const std::string& name)
{
    Stop();
    isOn = !name.empty();
    if (isOn)
        SoundManager::Instance().PlayBgSound(name);
}

void Music::Stop()
{
    if (std::exchange(isOn, false))
        SoundManager::Instance().StopBgSound();
}

}
