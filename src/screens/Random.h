#pragma once
#include "engine/core/Geometry.h"
#include "engine/core/List.h"
#include "engine/core/Random.h"
#include "engine/core/Shared.h"

#include <span>

namespace QuillbayTemplate {

using namespace engine;

struct TemplateResourcesData;

// Gives every player who starts with the same seed the same numbers, so a whole live class shuffles alike. One number
// more or less, and they part.
class Random {
public:
    explicit Random(int seed) : Seed(seed) { }

    double Seed;
    double rnd(); // from 0 to below 1
    double NextSeed();
    int Range(int lower, int upper); // both included
    double Range(double lower, double upper);

    // Draws one number for each element.
    template<class T>
    std::span<T> Shuffle(std::span<T> list)
    {
        const int last = int(list.size()) - 1;
        for (int i = 0; i <= last; ++i)
            std::swap(list[i], list[Range(i, last)]);
        return list;
    }
    template<class T>
    List<T> Shuffle(List<T> list) // a shuffled copy
    {
        Shuffle(std::span<T>(list));
        return list;
    }
};

// For what need not be alike.
namespace RandomHelper {

// That many different places in a list of weights; the heavier ones come more often. Seed -1 is another one each time.
List<int> GetRandomList(const List<int>& list, int count, int seed = -1);
int GetRandomSeed(); // any number, from a strong source

template<class T>
List<T> Shuffle(List<T> list)
{
    for (int i = int(list.size()); --i > 0;)
        std::swap(list[i], list[RandomNumber(0, i)]);
    return list;
}

// One of those that are left. When none is, all are there again.
template<class T>
T Draw(List<T>& left, const List<T>& all)
{
    if (left.empty())
        left = all;
    const int chosen = RandomNumber(0, int(left.size()) - 1);
    const T drawn = left[size_t(chosen)];
    left.erase(left.begin() + chosen);
    return drawn;
}

}

namespace Utils {

int GetRandomSeed(); // for all who have to shuffle alike
// Where the first records stand once they are shuffled; fewer when there are not as many.
List<Vec2> GetRandomPos(const List<Shared<TemplateResourcesData>>& resDataList, int count, int seed);
List<Vec2> GetRandomPos(const List<Shared<TemplateResourcesData>>& resDataList, int count, Random& random);
Colour RandomWriteColor(const List<Colour>& baseColorList); // drawn in turn

}

}
