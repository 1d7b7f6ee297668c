#include "engine/motion/Body.h"

#include "engine/core/Loop.h"

#include <box2d/box2d.h>

namespace engine {

FIELDS(Body, Component, size, offset, drag, mass, bounce, friction)

static constexpr float unit = Node::unitsInWorldUnit;
static b2Vec2 ToWorld(Vec2 place) { return { place.x / unit, place.y / unit }; }
static Vec2 FromWorld(b2Vec2 place) { return Vec2 { place.x, place.y } * unit; }

class Bodies final : b2ContactListener {
public:
    static Bodies& All()
    {
        static Bodies all;
        return all;
    }

    b2World world { { 0, 0 } };
    List<Ptr<Body>> list;

    static void Step();

private:
    using Contact = std::pair<Ptr<Body>, Ptr<Body>>; // the one that came first is the first

    Bodies() { world.SetContactListener(this); }
    static Ptr<Body> Owner(b2Fixture* fixture)
    {
        return reinterpret_cast<Body*>(fixture->GetBody()->GetUserData().pointer);
    }
    // Nothing may change while the world steps, so the listeners hear of it later.
    void BeginContact(b2Contact* contact) override
    {
        const Ptr<Body> one = Owner(contact->GetFixtureA()), other = Owner(contact->GetFixtureB());
        contacts.push_back(one->order < other->order ? Contact(one, other) : Contact(other, one));
    }

    List<Contact> contacts;
};

static const Loop::Join joined(Loop::Phase::Step, &Bodies::Step);

void Bodies::Step()
{
    Bodies& all = All();
    if (all.list.empty())
        return;
    for (const Ptr<Body>& body : all.list)
        body->BeforeStep();
    all.world.Step(float(Loop::stepTime), 8, 3);
    for (const Ptr<Body>& body : all.list)
        body->AfterStep();
    List<Contact> contacts = std::exchange(all.contacts, {}); // the library has them in any order
    std::ranges::sort(
        contacts, {}, [](const Contact& contact) { return std::pair(contact.first->order, contact.second->order); });
    const auto tell = [](const Ptr<Body>& body, const Ptr<Body>& other) {
        if (body && other && body->IsActive() && other->IsActive()) // each may be gone through the one before
            body->touched(other);
    };
    for (const auto& [one, other] : contacts) {
        tell(one, other);
        tell(other, one);
    }
}

void Body::WhenEnabled()
{
    static uint64_t count;
    order = ++count;
    Bodies::All().list.push_back(this);
}

void Body::WhenDisabled()
{
    Bodies::All().list.Remove(Ptr<Body>(this));
    Drop();
}

void Body::Drop()
{
    if (body)
        Bodies::All().world.DestroyBody(std::exchange(body, nullptr));
}

void Body::Make()
{
    const Vec3 scale = GetNode().RootScale();
    const auto HalfOf = [](float length) { return std::max(std::abs(length) / 2 / unit, 0.01f); };
    const float width = HalfOf(size.x * scale.x), height = HalfOf(size.y * scale.y);
    now = GetNode().RootPosition().XY();

    b2BodyDef kind;
    kind.type = b2_dynamicBody;
    kind.position = ToWorld(now);
    kind.fixedRotation = true;
    kind.linearDamping = drag;
    kind.userData.pointer = reinterpret_cast<uintptr_t>(this);
    body = Bodies::All().world.CreateBody(&kind);

    b2PolygonShape box;
    box.SetAsBox(width, height, ToWorld(offset * scale.XY()), 0);
    b2FixtureDef fixture;
    fixture.shape = &box;
    fixture.density = mass / (4 * width * height);
    fixture.friction = friction;
    fixture.restitution = bounce;
    body->CreateFixture(&fixture);
}

bool Body::IsMovedByCode() const { return (GetNode().RootPosition().XY() - shown).Length() > 0.01f; }

void Body::BeforeStep()
{
    constexpr float farthest = 1e6f;
    if (!(GetNode().RootPosition().Length() < farthest)) // or no number at all, which ends the library
        return Drop();
    if (!body) {
        Make();
        shown = now;
    } else if (IsMovedByCode()) {
        shown = now = GetNode().RootPosition().XY();
        body->SetTransform(ToWorld(now), 0);
        body->SetAwake(true);
    }
    before = now;
}

// A place for the node at which all of it lies in its parent, or its middle does when it is too large.
Vec2 Body::Inside(Vec2 place) const
{
    const Ptr<Node> room = GetNode().Parent();
    if (!room)
        return place;
    const Rect all = room->LocalRect(), own = GetNode().LocalRect();
    const Vec2 scale = GetNode().Scale().XY();
    Vec2 local = room->ToLocal(place).XY();
    const auto Keep
        = [](float at, float low, float high) { return low > high ? (low + high) / 2 : std::clamp(at, low, high); };
    local.x = Keep(local.x, all.x - own.x * scale.x, all.Right() - own.Right() * scale.x);
    local.y = Keep(local.y, all.y - own.y * scale.y, all.Top() - own.Top() * scale.y);
    return room->FromLocal(local).XY();
}

void Body::AfterStep()
{
    if (!body)
        return;
    now = FromWorld(body->GetPosition());
    const Vec2 inside = Inside(now), back = inside - now;
    if (back.Length() > 0.01f) {
        b2Vec2 speed = body->GetLinearVelocity();
        for (const auto [way, along] : { std::pair(back.x, &b2Vec2::x), { back.y, &b2Vec2::y } }) {
            if (way * speed.*along < 0)
                speed.*along *= -bounce;
        }
        now = inside;
        body->SetTransform(ToWorld(now), 0);
        body->SetLinearVelocity(speed);
    }
    if ((now - before).Length() > 0.01f)
        Loop::KeepMoving();
}

void Body::AfterFrame()
{
    if (!body || IsMovedByCode())
        return;
    const Vec2 place = Mix(before, now, float(Loop::StepPart()));
    if ((place - shown).Length() < 0.001f)
        return;
    GetNode().SetRootPosition({ place, GetNode().RootPosition().z });
    shown = GetNode().RootPosition().XY(); // rounded
}

void Body::Push(Vec2 force)
{
    if (body)
        body->ApplyForceToCenter({ force.x, force.y }, true);
}

Vec2 Body::Speed() const { return body ? FromWorld(body->GetLinearVelocity()) / unit : Vec2(); }

}
