#include "engine/motion/TouchBox.h"

#include "engine/core/Loop.h"

#include <algorithm>

namespace engine {

FIELDS(TouchBox, Component, size, offset, touched)

static std::vector<TouchBox*> boxes;
static const Loop::Join contact(Loop::Phase::Contact, &TouchBox::CompareAll);

void TouchBox::WhenEnabled()
{
    isNew = true;
    boxes.push_back(this);
}

void TouchBox::WhenDisabled()
{
    std::erase(boxes, this);
    inContact.clear();
    for (TouchBox* other : boxes)
        std::erase(other->inContact, this);
}

TouchBox::Place TouchBox::Find() const
{
    const Matrix& m = GetNode().ToRoot();
    const auto half = [&](float Vec3::* axis) {
        return (std::abs(m.x.*axis) * size.x + std::abs(m.y.*axis) * size.y + std::abs(m.z.*axis) * size.z) / 2;
    };
    return { m * offset, { half(&Vec3::x), half(&Vec3::y), half(&Vec3::z) } };
}

// Seen from here, the other's middle has gone straight from one place to the next; does that lead into the room that
// the two boxes take up together?
bool TouchBox::Meets(const TouchBox& other, bool onTheWay) const
{
    const Vec3 to = other.now.middle - now.middle, room = now.half + other.now.half;
    const Vec3 from = onTheWay && !isNew && !other.isNew ? other.before.middle - before.middle : to;
    float enter = 0, leave = 1;
    for (float Vec3::* axis : { &Vec3::x, &Vec3::y, &Vec3::z }) {
        const float way = to.*axis - from.*axis;
        if (way == 0) {
            if (std::abs(to.*axis) >= room.*axis)
                return false;
            continue;
        }
        const float a = (-room.*axis - from.*axis) / way, b = (room.*axis - from.*axis) / way;
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
    }
    return enter < leave;
}

void TouchBox::CompareAll()
{
    for (TouchBox* box : boxes)
        box->now = box->Find();
    std::vector<std::pair<Ptr<TouchBox>, Ptr<TouchBox>>> met;
    for (TouchBox* box : boxes) {
        if (!box->touched.Count())
            continue;
        for (TouchBox* other : boxes) {
            if (other == box)
                continue;
            const auto known = std::ranges::find(box->inContact, other);
            const bool isKnown = known != box->inContact.end();
            if (!isKnown && box->Meets(*other, true))
                met.emplace_back(box, other);
            if (const bool together = box->Meets(*other, false); together && !isKnown)
                box->inContact.push_back(other);
            else if (!together && isKnown)
                box->inContact.erase(known);
        }
    }
    for (TouchBox* box : boxes) {
        box->before = box->now;
        box->isNew = false;
    }
    for (auto& [box, other] : met) { // each may be gone through the one before
        if (box && other && box->IsActive() && other->IsActive())
            box->touched(other);
    }
}

}
