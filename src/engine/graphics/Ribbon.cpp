#include "engine/graphics/Ribbon.h"

namespace engine {

void Ribbon::Cut(Vec2 middle, Vec2 aside, float solid, float all, Colour colour)
{
    const Colour none { colour.r, colour.g, colour.b, 0 };
    const int first = mesh.Add({ middle - aside * all, none, {} });
    mesh.Add({ middle - aside * solid, colour, {} });
    mesh.Add({ middle + aside * solid, colour, {} });
    mesh.Add({ middle + aside * all, none, {} });
    for (int corner = first; corner < first + 3 && !isFirst; ++corner) {
        mesh.AddTriangle(corner - 4, corner - 3, corner);
        mesh.AddTriangle(corner - 3, corner + 1, corner);
    }
    isFirst = false;
}

}
