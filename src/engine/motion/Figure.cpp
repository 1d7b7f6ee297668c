#include "engine/motion/Figure.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"

namespace engine {

FIELDS(FigureBone, Record, name, parent, x, y, rotation, scaleX, scaleY, upright)
FIELDS(FigureSlot, Record, name, bone, picture, x, y, rotation, width, height, colour)
FIELDS(BoneMotion, Record, x, y, rotation, scaleX, scaleY)
FIELDS(PictureChange, Record, time, picture)
FIELDS(SlotMotion, Record, alpha, pictures)
FIELDS(FigureHappening, Record, time, name)
FIELDS(FigureAnimation, Record, length, bones, slots, events)
FIELDS(FigureData, Asset, bones, slots, animations, like, instead)
FIELDS(Figure, Graphic, data, animation, loops, timeScale, completed, happened)
FIELDS(BoneFollower, Component, figure, bone, followsScale)

static Own<Asset> ReadFigure(const Bytes& file, const std::string& path)
{
    Own<FigureData> data = Make<FigureData>();
    const bool isWhole = FromJson(*data, AsText(file), path);
    if (const Ptr<FigureData> other = data->like.empty() ? nullptr : Resources::Load<FigureData>(data->like))
        data->TakeAfter(*other);
    if (!isWhole && data->slots.empty())
        return nullptr;
    data->name = Files::Stem(Files::Stem(path));
    // Now, since they are looked for beside this file first.
    for (const FigureSlot& slot : data->slots)
        data->Picture(slot.picture);
    for (const auto& [name, animation] : data->animations) {
        for (const auto& [slot, motion] : animation.slots) {
            for (const PictureChange& change : motion.pictures)
                data->Picture(change.picture);
        }
    }
    return data;
}
static const AssetKind kind(typeid(FigureData), { ".figure.json" }, &ReadFigure);

void FigureData::TakeAfter(const FigureData& other)
{
    const List<FigureBone> own = std::exchange(bones, other.bones);
    for (const FigureBone& bone : own) {
        const int place = BoneIndex(bone.name);
        if (place < 0)
            bones.push_back(bone);
        else
            bones[place] = bone;
    }
    slots = other.slots;
    for (FigureSlot& slot : slots)
        slot.picture = instead.ValueOr(slot.picture, slot.picture);
    animations = other.animations;
}

int FigureData::BoneIndex(std::string_view bone) const
{
    for (size_t i = 0; i < bones.size(); ++i) {
        if (bones[i].name == bone)
            return int(i);
    }
    return -1;
}

Ptr<Sprite> FigureData::Picture(const std::string& picture) const
{
    if (picture.empty())
        return nullptr;
    const auto [known, isNew] = pictures.try_emplace(picture);
    Ptr<Sprite>& sprite = known->second;
    const bool wasUnloaded = !sprite && sprite.Id() != ObjectId();
    if (isNew || wasUnloaded) {
        sprite = Resources::Load<Sprite>(picture);
        if (!sprite && !Resources::Has(typeid(Sprite), picture)) // a broken one has said so itself
            Log::Error(Format("{0}: no picture \"{1}\"", name, picture));
    }
    return sprite;
}

// ---- What moves, in each frame

template<class T>
static std::vector<Ptr<T>>& Active()
{
    static std::vector<Ptr<T>> active;
    return active;
}

template<class T>
static void KeepUp(T* component)
{
    if (std::find(Active<T>().begin(), Active<T>().end(), Ptr<T>(component)) == Active<T>().end())
        Active<T>().push_back(component);
}

template<class T, class F>
static void ForEach(F act)
{
    std::vector<Ptr<T>>& active = Active<T>();
    for (size_t i = 0, count = active.size(); i < count; ++i) {
        const Ptr<T> one = active[i];
        if (!one || !one->IsActive()) {
            active[i] = nullptr;
            continue;
        }
        try {
            act(*one);
        } catch (...) {
            LogFailure("figure");
        }
    }
    std::erase(active, Ptr<T>());
}

static const Loop::Join joined(Loop::Phase::Figure, [] {
    ForEach<Figure>([](Figure& figure) { figure.Advance(Clock::FrameTime()); });
    ForEach<BoneFollower>([](BoneFollower& follower) { follower.Follow(); });
});

void Figure::WhenEnabled()
{
    KeepUp(this);
    if (!current && !animation.empty())
        Play(animation, loops);
    Pose();
}

// ---- Playing

double Figure::Duration(const std::string& name) const { return Has(name) ? data->animations.At(name).length : 0; }
const FigureAnimation* Figure::Playing() const
{
    return data && current ? data->animations.Find(current->name) : nullptr;
}

Shared<FigureEntry> Figure::Play(std::string name, bool again)
{
    if (!name.empty() && !Has(name))
        Log::Error(Format("{0}: no animation \"{1}\"", data ? data->name : GetNode().Path(), name));
    queue.clear();
    current = std::make_shared<FigureEntry>(FigureEntry { std::move(name), again });
    Pose();
    return current;
}

Shared<FigureEntry> Figure::Queue(std::string name, bool again)
{
    if (!current)
        return Play(std::move(name), again);
    queue.push_back(std::make_shared<FigureEntry>(FigureEntry { std::move(name), again }));
    return queue.back();
}

void Figure::Clear()
{
    current = nullptr;
    queue.clear();
    Pose();
}

void Figure::CallOut(const FigureAnimation& playing, double from, double to)
{
    for (const FigureHappening& event : playing.events) {
        if (event.time > from && event.time <= to)
            happened(event.name);
    }
}

void Figure::Advance(double time)
{
    const Ptr<Figure> self = this; // any listener may end it, or play something else, which begins in the next frame
    constexpr int mostRounds = 100; // a loop may be as short as it likes, and must not hold the frame
    int rounds = 0;
    time *= timeScale;
    while (const Shared<FigureEntry> entry = current) {
        const FigureAnimation* playing = Playing();
        const double length = playing ? playing->length : 0;
        if (!entry->over) {
            const double before = entry->time;
            entry->time = std::min(before + time, length);
            if (length > 0 && time > 0)
                Loop::KeepMoving();
            if (playing)
                CallOut(*playing, before > 0 ? before : -1, entry->time);
            if (!self)
                return;
            if (current != entry || before + time < length)
                break;
            time += before - length;
            entry->over = true;
            completed(entry);
            if (!self)
                return;
            if (current != entry)
                break;
        }
        if (!queue.empty()) {
            current = queue.front();
            queue.erase(queue.begin());
        } else if (entry->loops && length > 0 && ++rounds <= mostRounds) {
            entry->time = 0;
            entry->over = false;
        } else {
            break;
        }
    }
    Pose();
}

void Figure::Pose()
{
    if (!data)
        return places.clear();
    const FigureAnimation* playing = Playing();
    const float time = playing ? float(std::min<double>(current->time, playing->length)) : 0;
    places.resize(data->bones.size());
    for (size_t i = 0; i < places.size(); ++i) {
        const FigureBone& bone = data->bones[i];
        const BoneMotion* motion = playing ? playing->bones.Find(bone.name) : nullptr;
        const auto value = [&](const Curve BoneMotion::* curve, float rest) {
            return motion && !(motion->*curve).points.empty() ? (motion->*curve).At(time, true) : rest;
        };
        const Matrix local = Matrix::Of({ bone.x + value(&BoneMotion::x, 0), bone.y + value(&BoneMotion::y, 0) },
            { 0, 0, bone.rotation + value(&BoneMotion::rotation, 0) },
            { bone.scaleX * value(&BoneMotion::scaleX, 1), bone.scaleY * value(&BoneMotion::scaleY, 1), 1 });
        const int parent = bone.parent.empty() ? -1 : data->BoneIndex(bone.parent);
        places[i] = parent >= 0 && size_t(parent) < i ? places[parent] * local : local;
        if (bone.upright)
            places[i] = Matrix::Of(places[i].origin, {}, places[i].Scale());
    }
}

Matrix Figure::BonePlace(std::string_view bone) const
{
    const int index = data ? data->BoneIndex(bone) : -1;
    return index >= 0 && size_t(index) < places.size() ? places[index] : Matrix();
}

// ---- Drawing

const std::string& Figure::PictureOf(const FigureSlot& slot) const
{
    const FigureAnimation* playing = Playing();
    const SlotMotion* motion = playing ? playing->slots.Find(slot.name) : nullptr;
    const std::string* picture = &slot.picture;
    for (size_t i = 0; motion && i < motion->pictures.size() && motion->pictures[i].time <= current->time; ++i)
        picture = &motion->pictures[i].picture;
    return *picture;
}

float Figure::AlphaOf(const FigureSlot& slot) const
{
    const FigureAnimation* playing = Playing();
    const SlotMotion* motion = playing ? playing->slots.Find(slot.name) : nullptr;
    return slot.colour.a * (motion && !motion->alpha.points.empty() ? motion->alpha.At(float(current->time), true) : 1);
}

float Figure::SlotAlpha(std::string_view name) const
{
    for (const FigureSlot& slot : data ? data->slots : List<FigureSlot>()) {
        if (slot.name == name)
            return AlphaOf(slot);
    }
    return 1;
}

Rect Figure::SlotRect(const FigureSlot& slot, const Sprite& sprite) const
{
    const Vec2 size { slot.width ? slot.width : sprite.Size().x, slot.height ? slot.height : sprite.Size().y };
    return { -size.x * sprite.pivot.x, -size.y * sprite.pivot.y, size.x, size.y };
}

void Figure::Draw(Painter& painter)
{
    if (!data)
        return;
    const Matrix here = GetNode().ToRoot();
    const Colour own = Shade();
    for (const FigureSlot& slot : data->slots) {
        const Ptr<Sprite> sprite = data->Picture(PictureOf(slot));
        const Ptr<Texture> texture = sprite ? sprite->texture : nullptr;
        if (!texture)
            continue;
        const Colour shade { slot.colour.r * own.r, slot.colour.g * own.g, slot.colour.b * own.b,
            AlphaOf(slot) * own.a };
        painter.SetPlace(
            here * BonePlace(slot.bone) * Matrix::Of({ slot.x, slot.y }, { 0, 0, slot.rotation }, { 1, 1, 1 }));
        painter.DrawQuad(texture.Get(), sprite->DrawnPart(SlotRect(slot, *sprite)), sprite->PartOfTexture(), shade);
    }
}

void Figure::FitNode()
{
    Vec2 least { 1e9f, 1e9f }, most { -1e9f, -1e9f };
    for (const FigureSlot& slot : data ? data->slots : List<FigureSlot>()) {
        const Ptr<Sprite> sprite = data->Picture(slot.picture);
        if (!sprite)
            continue;
        const Matrix place
            = BonePlace(slot.bone) * Matrix::Of({ slot.x, slot.y }, { 0, 0, slot.rotation }, { 1, 1, 1 });
        const Rect rect = SlotRect(slot, *sprite);
        for (const Vec2 corner :
            { Vec2(rect.x, rect.y), { rect.Right(), rect.y }, { rect.x, rect.Top() }, { rect.Right(), rect.Top() } }) {
            const Vec3 point = place * Vec3(corner);
            least = { std::min(least.x, point.x), std::min(least.y, point.y) };
            most = { std::max(most.x, point.x), std::max(most.y, point.y) };
        }
    }
    if (most.x <= least.x || most.y <= least.y)
        return;
    const Vec3 place = GetNode().LocalPosition();
    const Vec2 size = most - least;
    GetNode().SetPivot({ -least.x / size.x, -least.y / size.y });
    GetNode().SetSize(size);
    GetNode().SetLocalPosition(place);
}

// ---- Followers

void BoneFollower::WhenEnabled()
{
    KeepUp(this);
    Follow();
}

void BoneFollower::Follow()
{
    if (!figure)
        figure = GetNode().GetAbove<Figure>();
    const Ptr<Node> parent = GetNode().Parent();
    if (!figure || !parent)
        return;
    const Matrix place = parent->ToRoot().Inverse() * figure->GetNode().ToRoot() * figure->BonePlace(bone);
    GetNode().SetLocalPosition(place.origin);
    GetNode().SetRotation(place.Rotation());
    if (followsScale)
        GetNode().SetScale(place.Scale());
}

}
