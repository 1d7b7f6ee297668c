#pragma once
#include <string>

namespace QuillbayTemplate {

// The music of a screen or a panel, over and over until that stops it. It stops no other's.
class Music {
public:
    void Play(const std::string& name); // in place of what it has played
    void Stop();

private:
    bool isOn = false;
};

}
