#pragma once
#include "engine/net/Http.h"
#include "engine/video/VideoPlayer.h"

namespace QuillbayTemplate {

using namespace engine;

struct DataVideo;

// The film of a video's screen, in a frame that is as large as there is room for it. It is held where questions are
// due.
class Film final : public Component {
    HAS_FIELDS
public:
    Ptr<VideoPlayer> ImagePlayer;
    Ptr<Node> Shown; // all that is seen of it; not there when it cannot be played
    Ptr<Node> Waiting; // until it can be
    Vec2 frame; // around its pictures, both sides together

    Task<> Open(Shared<DataVideo> video);
    bool CanBeSeen() const { return isReady && Shown->IsShown(); }
    // To the place of a question. To the end for one without a place in it, and when there is none.
    Task<> PlayTo(int question, CancelToken token);

    void EveryFrame() override { Resize(); }

private:
    Task<std::string> Find(std::string videoUrl); // the file; none when there is none
    Task<std::string> Download(std::string address);
    void Resize();

    Shared<DataVideo> video;
    HttpGroup transfers { 1 }; // they end with it
    bool isReady = false;
    Vec2 lastRoom, lastSize;
};

}
