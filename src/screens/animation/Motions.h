#pragma once
#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

// The "no" of a panel: half a second from side to side, and back to its place in the middle of its parent.
engine::Ptr<engine::Tween> Shake(
    engine::Ptr<engine::Node> panel, const std::array<float, 6>& way = { -19, 21, -9, 11, -4, 6 });

// The "no" of something that lies anywhere: it rocks in its place.
engine::Ptr<engine::Tween> Rock(engine::Ptr<engine::Node> node);

// A joyful hop where it stands, in half a second.
engine::Ptr<engine::Tween> Hop(engine::Ptr<engine::Node> node);

// A card goes to a place, in front of everything else on its screen, and lies there, as large as it.
engine::Ptr<engine::Tween> FlyInto(
    engine::Node& card, engine::Ptr<engine::Node> place, engine::Seconds time = std::chrono::milliseconds(150));

// A new screen stays unseen until its pictures have come, or the first frame that shows it would wait for them.
engine::Task<> AwaitPictures(engine::Ptr<engine::Node> screen, engine::CancelToken token);
engine::Task<> FadeInWithPictures(engine::Ptr<engine::Node> screen, engine::CancelToken token);

// What stands on a node appears, and goes.
engine::Ptr<engine::Tween> FadeIn(engine::Node& node, engine::Seconds time = std::chrono::milliseconds(200));
engine::Ptr<engine::Tween> FadeOut(engine::Node& node);

// A sign appears: small at first, and with a little too much swing.
engine::Ptr<engine::Tween> PopIn(engine::Node& node, float scale = 1);

}
