#pragma once
#include "engine/core/Geometry.h"
#include "engine/core/List.h"

namespace engine {

// A smooth way through its points, walked at an even pace.
class Way {
public:
    Way() = default;
    explicit Way(List<Vec3> points); // at least one

    float Length() const { return lengths.back(); }
    Vec3 At(float part) const; // from 0 to 1

private:
    static constexpr int cuts = 10; // between two points
    Vec3 Between(size_t i, float t) const;
    Vec3 AtCut(size_t cut) const { return Between(cut / cuts, float(cut % cuts) / cuts); }

    List<Vec3> points;
    List<float> lengths; // up to each cut
};

}
