#include "engine/graphics/Painter.h"

#include "engine/graphics/Screen.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/Window.h"

#include <SDL.h>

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
    calls = 0;
    half = Screen::CanvasSize() / 2;
    scale = Screen::Scale();
    texture = nullptr;
    clips.clear();
}

void Painter::Finish() { Flush(); }

void Painter::Flush()
{
    if (indices.empty())
        return;
    SDL_Texture* picture = texture ? texture->OnCard() : nullptr;
    if (picture || !texture) {
        SDL_RenderGeometry(
            Window::Renderer(), picture, vertices.data(), int(vertices.size()), indices.data(), int(indices.size()));
    }
    ++calls;
    vertices.clear();
    indices.clear();
}

void Painter::Use(Texture* next)
{
    if (next == texture)
        return;
    Flush();
    texture = next;
}

Vec2 Painter::ToPixel(const Matrix& toRoot, Vec2 local) const
{
    const Vec3 point = toRoot * Vec3(local);
    return { (point.x + half.x) * scale, (half.y - point.y) * scale };
}

void Painter::AddClip(const Matrix& toRoot, const Rect& local)
{
    clips.push_back({ ToPixel(toRoot, { local.x, local.y }), ToPixel(toRoot, { local.Right(), local.y }),
        ToPixel(toRoot, { local.Right(), local.Top() }), ToPixel(toRoot, { local.x, local.Top() }) });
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

bool Painter::IsInside(const Corner* corners, size_t count) const
{
    for (const Clip& clip : clips) {
        const float turn = TurnOf(clip);
        for (size_t edge = 0; edge < 4; ++edge) {
            for (size_t i = 0; i < count; ++i) {
                if (Side(clip[edge], clip[(edge + 1) % 4], corners[i].pixel, turn) < 0)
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
    vertices.push_back({ { corner.pixel.x, corner.pixel.y }, { byte(c.r), byte(c.g), byte(c.b), byte(c.a) },
        { std::clamp(corner.picture.x, 0.f, 1.f), std::clamp(corner.picture.y, 0.f, 1.f) } });
    return int(vertices.size()) - 1;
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
            indices.insert(indices.end(), { first, next - 1, next });
    }
}

void Painter::DrawQuad(Texture* picture, const Rect& local, const Rect& part, const Colour& colour)
{
    if (colour.a * alpha <= 0)
        return;
    Use(picture);
    const Colour faded = Faded(colour, alpha);
    const Corner corners[] = {
        { ToPixel(place, { local.x, local.y }), faded, { part.x, part.Top() } },
        { ToPixel(place, { local.Right(), local.y }), faded, { part.Right(), part.Top() } },
        { ToPixel(place, { local.Right(), local.Top() }), faded, { part.Right(), part.y } },
        { ToPixel(place, { local.x, local.Top() }), faded, { part.x, part.y } },
    };
    if (!clips.empty() && !IsInside(corners, 4)) {
        AddTriangle(corners[0], corners[1], corners[2]);
        AddTriangle(corners[0], corners[2], corners[3]);
        return;
    }
    const int first = Emit(corners[0]);
    for (int i = 1; i < 4; ++i)
        Emit(corners[i]);
    indices.insert(indices.end(), { first, first + 1, first + 2, first, first + 2, first + 3 });
}

void Painter::Draw(Texture* picture, const Mesh& mesh)
{
    Use(picture);
    corners.clear();
    for (const MeshVertex& vertex : mesh.vertices)
        corners.push_back({ ToPixel(place, vertex.place), Faded(vertex.colour, alpha), vertex.picture });
    if (!clips.empty() && !IsInside(corners.data(), corners.size())) {
        for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
            AddTriangle(corners[mesh.triangles[i]], corners[mesh.triangles[i + 1]], corners[mesh.triangles[i + 2]]);
        return;
    }
    const int first = int(vertices.size());
    for (const Corner& corner : corners)
        Emit(corner);
    for (int index : mesh.triangles)
        indices.push_back(first + index);
}

}
