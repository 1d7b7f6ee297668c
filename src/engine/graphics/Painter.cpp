#include "engine/graphics/Painter.h"

#include "engine/graphics/Card.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/Texture.h"

#include <SDL.h>

#include <cstring>

namespace engine {

// ---- Meshes

void Mesh::Clear()
{
    vertices.clear();
    triangles.clear();
}

int Mesh::Add(MeshVertex vertex)
{
    vertices.push_back(vertex);
    return int(vertices.size()) - 1;
}

void Mesh::AddTriangle(int a, int b, int c) { triangles.insert(triangles.end(), { a, b, c }); }

void Mesh::AddQuad(const Rect& place, const Rect& picture, Colour colour)
{
    const int first = Add({ { place.x, place.y }, colour, { picture.x, picture.Top() } });
    Add({ { place.Right(), place.y }, colour, { picture.Right(), picture.Top() } });
    Add({ { place.Right(), place.Top() }, colour, { picture.Right(), picture.y } });
    Add({ { place.x, place.Top() }, colour, { picture.x, picture.y } });
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first, first + 2, first + 3);
}

// ---- The frame

void Painter::Start()
{
    half = Screen::CanvasSize() / 2;
    scale = Screen::Scale();
    clips.clear();
    now.vertices.clear();
    now.indices.clear();
    now.calls.clear();
}

bool Painter::Frame::operator==(const Frame& other) const
{
    const auto areSame = [](const auto& a, const auto& b) {
        return a.size() == b.size() && (a.empty() || !std::memcmp(a.data(), b.data(), a.size() * sizeof(a[0])));
    };
    return calls == other.calls && areSame(indices, other.indices) && areSame(vertices, other.vertices);
}

bool Painter::Finish(bool anyhow)
{
    for (Call& call : now.calls) {
        if (call.texture && call.texture->OnCard())
            call.edition = call.texture->Edition();
    }
    const bool isNew = anyhow || now != last;
    callsMade = isNew ? now.calls.size() : 0;
    if (isNew)
        HandOver();
    std::swap(now, last);
    return isNew;
}

void Painter::HandOver() const
{
    SDL_Renderer* const renderer = Card::Renderer();
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    SDL_SetRenderDrawBlendMode(renderer, Card::Blending());
    for (size_t i = 0; i < now.calls.size(); ++i) {
        const Call& call = now.calls[i];
        const bool isLast = i + 1 == now.calls.size();
        const size_t vertices = (isLast ? now.vertices.size() : now.calls[i + 1].vertices) - call.vertices;
        const size_t indices = (isLast ? now.indices.size() : now.calls[i + 1].indices) - call.indices;
        SDL_Texture* const picture = call.texture ? call.texture->OnCard() : nullptr;
        if (indices && (picture || !call.texture)) {
            SDL_RenderGeometry(renderer, picture, &now.vertices[call.vertices], int(vertices),
                &now.indices[call.indices], int(indices));
        }
    }
}

void Painter::Use(Texture* texture)
{
    std::vector<Call>& calls = now.calls;
    if (!calls.empty() && calls.back().indices == now.indices.size()) // nothing of it was to be seen
        calls.pop_back();
    if (calls.empty() || calls.back().texture != texture)
        calls.push_back({ texture, 0, now.vertices.size(), now.indices.size() });
}

Vec2 Painter::ToPixel(Vec3 point) const
{
    const Vec2 seen = view.OnCanvas(point);
    return { (seen.x + half.x) * scale, (half.y - seen.y) * scale };
}

void Painter::AddClip(const Matrix& toRoot, const Rect& local)
{
    const auto pixel = [&](float x, float y) { return ToPixel(toRoot * Vec3(x, y)); };
    clips.push_back({ pixel(local.x, local.y), pixel(local.Right(), local.y), pixel(local.Right(), local.Top()),
        pixel(local.x, local.Top()) });
}

// On which side of the line from a to b: above 0 on the one where the clip's inside is, whichever way round it goes.
static float Side(Vec2 a, Vec2 b, Vec2 p, float turn)
{
    return ((b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x)) * turn;
}
static float TurnOf(const std::array<Vec2, 4>& corners)
{
    return Side(corners[0], corners[1], corners[2], 1) < 0 ? -1.f : 1.f;
}

bool Painter::IsInside(std::span<const Corner> corners) const
{
    for (const Clip& clip : clips) {
        const float turn = TurnOf(clip);
        for (size_t edge = 0; edge < 4; ++edge) {
            for (const Corner& corner : corners) {
                if (Side(clip[edge], clip[(edge + 1) % 4], corner.pixel, turn) < 0)
                    return false;
            }
        }
    }
    return true;
}

int Painter::Emit(const Corner& corner)
{
    const auto byte = [](float value) { return uint8_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    const Colour& c = corner.colour;
    // One place outside the texture, were it by rounding, and SDL draws nothing of the whole call.
    now.vertices.push_back({ { corner.pixel.x, corner.pixel.y }, { byte(c.r), byte(c.g), byte(c.b), byte(c.a) },
        { std::clamp(corner.picture.x, 0.f, 1.f), std::clamp(corner.picture.y, 0.f, 1.f) } });
    return int(now.vertices.size() - now.calls.back().vertices) - 1;
}

static Colour Faded(Colour colour, float alpha)
{
    const float a = std::clamp(colour.a, 0.f, 1.f) * alpha;
    return { std::min(colour.r, 1.f) * a, std::min(colour.g, 1.f) * a, std::min(colour.b, 1.f) * a, a };
}

void Painter::AddTriangle(const Corner& a, const Corner& b, const Corner& c)
{
    // Cut along each edge of each clip; a triangle gains at most one corner an edge.
    shape.assign({ a, b, c });
    for (const Clip& clip : clips) {
        const float turn = TurnOf(clip);
        for (size_t edge = 0; edge < 4; ++edge) {
            cut.clear();
            for (size_t i = 0; i < shape.size(); ++i) {
                const Corner &from = shape[i], &to = shape[(i + 1) % shape.size()];
                const float before = Side(clip[edge], clip[(edge + 1) % 4], from.pixel, turn);
                const float after = Side(clip[edge], clip[(edge + 1) % 4], to.pixel, turn);
                if (before >= 0)
                    cut.push_back(from);
                if ((before < 0) != (after < 0)) {
                    const float part = before / (before - after);
                    cut.push_back({ Mix(from.pixel, to.pixel, part), Mix(from.colour, to.colour, part),
                        Mix(from.picture, to.picture, part) });
                }
            }
            shape.swap(cut);
        }
    }
    if (shape.size() < 3)
        return;
    const int first = Emit(shape[0]);
    for (size_t i = 1; i < shape.size(); ++i) {
        const int next = Emit(shape[i]);
        if (i > 1)
            now.indices.insert(now.indices.end(), { first, next - 1, next });
    }
}

void Painter::Add(std::span<const Corner> shown, std::span<const int> triangles)
{
    if (!clips.empty() && !IsInside(shown)) {
        for (size_t i = 0; i + 2 < triangles.size(); i += 3)
            AddTriangle(shown[triangles[i]], shown[triangles[i + 1]], shown[triangles[i + 2]]);
        return;
    }
    const int first = int(now.vertices.size() - now.calls.back().vertices);
    for (const Corner& corner : shown)
        Emit(corner);
    for (int index : triangles)
        now.indices.push_back(first + index);
}

Painter::Corner Painter::Project(Vec2 local, Colour colour, Vec2 picture) const
{
    const Vec3 point = place * Vec3(local);
    return { ToPixel(point), colour * view.Clearness(view.DistanceTo(point)), picture };
}

static constexpr int halves[] = { 0, 1, 2, 0, 2, 3 }, aroundTheMiddle[] = { 0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4 };

void Painter::DrawQuad(Texture* picture, const Rect& local, const Rect& part, const Colour& colour)
{
    if (colour.a * alpha <= 0)
        return;
    Use(picture);
    const Colour faded = Faded(colour, alpha);
    if (!view.IsFlat())
        return AddLeaning(local, part, faded, 12);
    const Corner shown[] = {
        Project({ local.x, local.y }, faded, { part.x, part.Top() }),
        Project({ local.Right(), local.y }, faded, { part.Right(), part.Top() }),
        Project({ local.Right(), local.Top() }, faded, { part.Right(), part.y }),
        Project({ local.x, local.Top() }, faded, { part.x, part.y }),
    };
    Add(shown, halves);
}

// The card stretches a picture evenly over each triangle. One that leans away from the eye is therefore halved, along
// the side on which its depth changes, until that is right to a pixel; and so is one that reaches up to the eye, until
// what is too near can be left out.
void Painter::AddLeaning(const Rect& local, const Rect& part, Colour colour, int mostCuts)
{
    const Vec2 places[] = { { local.x, local.y }, { local.Right(), local.y }, { local.Right(), local.Top() },
        { local.x, local.Top() } };
    float nearest = 1e9f, farthest = -1e9f;
    for (Vec2 corner : places) {
        const float distance = view.DistanceTo(place * Vec3(corner));
        nearest = std::min(nearest, distance);
        farthest = std::max(farthest, distance);
    }
    if (view.IsTooNear(farthest) || view.Clearness(nearest) <= 0)
        return;
    const bool isTooNear = view.IsTooNear(nearest);
    if (!isTooNear) {
        const Vec2 middle = part.Centre();
        const Corner shown[] = {
            Project(places[0], colour, { part.x, part.Top() }),
            Project(places[1], colour, { part.Right(), part.Top() }),
            Project(places[2], colour, { part.Right(), part.y }),
            Project(places[3], colour, { part.x, part.y }),
            Project(local.Centre(), colour, middle),
        };
        const auto off
            = [&](int a, int b) { return (shown[4].pixel - Mix(shown[a].pixel, shown[b].pixel, 0.5f)).Length() / 4; };
        const float most = std::max(off(0, 2), off(1, 3));
        const bool fadesEvenly = view.Clearness(nearest) - view.Clearness(farthest) < 0.3f;
        if (!mostCuts || (most <= 1 && fadesEvenly)) {
            if (most < 0.01f)
                Add(std::span(shown, 4), halves);
            else
                Add(shown, aroundTheMiddle);
            return;
        }
    }
    if (!mostCuts)
        return;
    Rect first = local, second = local, firstPart = part, secondPart = part;
    if (std::abs(place.x.z) * local.width > std::abs(place.y.z) * local.height) {
        first.width = second.width /= 2;
        firstPart.width = secondPart.width /= 2;
        second.x += first.width;
        secondPart.x += firstPart.width;
    } else {
        first.height = second.height /= 2;
        firstPart.height = secondPart.height /= 2;
        second.y += first.height;
        firstPart.y += secondPart.height; // pictures begin at their upper edge
    }
    AddLeaning(first, firstPart, colour, mostCuts - 1);
    AddLeaning(second, secondPart, colour, mostCuts - 1);
}

void Painter::Draw(Texture* picture, const Mesh& mesh)
{
    Use(picture);
    corners.clear();
    for (const MeshVertex& vertex : mesh.vertices) {
        if (view.IsTooNear(view.DistanceTo(place * Vec3(vertex.place))))
            return;
        corners.push_back(Project(vertex.place, Faded(vertex.colour, alpha), vertex.picture));
    }
    Add(corners, mesh.triangles);
}

}
