#pragma once
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "engine/graphics/View.h"

#include <array>
#include <span>

struct SDL_Vertex;

namespace engine {

class Texture;

struct MeshVertex {
    Vec2 place; // local
    Colour colour;
    Vec2 picture; // 0 to 1 across the texture, from its upper left corner
};

struct Mesh {
    std::vector<MeshVertex> vertices;
    std::vector<int> triangles; // three indices each

    void Clear();
    int Add(MeshVertex vertex);
    void AddTriangle(int a, int b, int c);
    void AddQuad(const Rect& place, const Rect& picture, Colour colour); // picture: from the upper left corner
};

// Takes triangles in drawing order and hands them to the card in as few calls as the changes of texture allow.
class Painter {
public:
    void Start(); // a new frame
    // Hands it to the card. One that equals the last is left out, and gives false, unless it is wanted anyhow.
    bool Finish(bool anyhow);

    // For all that is drawn until the next change.
    void SetView(const View& from) { view = from; }
    void SetPlace(const Matrix& toRoot) { place = toRoot; }
    void SetAlpha(float value) { alpha = value; }
    // Nothing is drawn outside the rectangles, turned as their nodes may be.
    void ClearClips() { clips.clear(); }
    void AddClip(const Matrix& toRoot, const Rect& local);

    void DrawQuad(
        Texture* texture, const Rect& local, const Rect& picture, const Colour& colour); // no texture: plain colour
    void Draw(Texture* texture, const Mesh& mesh);

    size_t Calls() const { return callsMade; } // to the card, for the last frame; 0 when it was left out

private:
    struct Corner {
        Vec2 pixel; // from the upper left
        Colour colour; // multiplied by its alpha
        Vec2 picture;
    };
    using Clip = std::array<Vec2, 4>; // its corners in pixels, one way round
    struct Call { // triangles with one texture
        Texture* texture;
        size_t edition; // of the texture
        size_t vertices, indices; // where its own begin
        bool operator==(const Call&) const = default;
    };
    struct Frame {
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices; // from the call's first vertex on
        std::vector<Call> calls;
        bool operator==(const Frame& other) const;
    };

    Vec2 ToPixel(Vec3 point) const;
    Corner Project(Vec2 local, Colour colour, Vec2 picture) const;
    void Add(std::span<const Corner> corners, std::span<const int> triangles);
    void AddLeaning(const Rect& local, const Rect& picture, Colour colour, int mostCuts);
    void Use(Texture* texture);
    bool IsInside(std::span<const Corner> corners) const; // of all clips
    void AddTriangle(const Corner& a, const Corner& b, const Corner& c);
    int Emit(const Corner& corner);
    void HandOver() const;

    View view;
    Matrix place;
    Vec2 half; // of the canvas
    float scale = 1; // pixels in a canvas unit
    float alpha = 1;
    std::vector<Clip> clips;
    Frame now, last;
    std::vector<Corner> corners, shape, cut; // what is worked on, kept so that no frame allocates
    size_t callsMade = 0;
};

}
