/*
 * Holds two kinds of chance: a small seeded generator whose sequence can be repeated, and helpers
 * that draw from other sources where repetition is not needed. All draws of the seeded kind go
 * through rnd, which advances Seed, so the number and order of calls decide every later result.
 */
#include "screens/Random.h"

#include "data/TemplateResources.h"
#include "engine/core/Text.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"

#include <cmath>
#include <cstring>
#include <numeric>
#include <random>

namespace QuillbayTemplate {

double Random::rnd()
{
    // Seed 1 gives 58598, and 58598 / 233280 is about 0.2512. A negative seed would leave a
    // negative remainder, hence the abs.
    Seed = std::abs(std::fmod(Seed * 9301 + 49297, 233280));
    QuillDebug::Log(PrintNumber(Seed / 233280));
    return Seed / 233280;
}

double Random::NextSeed()
{
    rnd();
    return Seed;
}

// With 0.2512, Range(1, 6) is 1 + floor(1.507) = 2. A number is drawn even when both bounds are
// equal, which keeps the sequence in step.
int Random::Range(int lower, int upper) { return lower + int(std::floor(rnd() * (upper - lower + 1))); }
// Works in whole thousandths: 0.5 to 1.5 draws from 500 to 1500 and divides by 1000.
double Random::Range(double lower, double upper) { return Range(int(lower * 1000), int(upper * 1000)) / 1000.; }

int RandomHelper::GetRandomSeed()
{
    int seed;
    std::memcpy(&seed, RandomBytes(sizeof seed).data(), sizeof seed);
    return seed;
}

List<int> RandomHelper::GetRandomList(const List<int>& list, int count, int seed)
{
    std::mt19937 generator(seed == -1 ? GetRandomSeed() : seed);
    // At least 1, because the keys below are taken modulo this sum.
    const int total = std::max(1, std::accumulate(list.begin(), list.end(), 0));
    struct Place {
        int key, index;
    };
    std::vector<Place> places;
    for (int weight : list)
        places.push_back({ weight ? weight + int(generator() % total) + 1 : 0, int(places.size()) });
    std::shuffle(places.begin(), places.end(), generator); // those of equal keys stand in any order
    std::sort(places.begin(), places.end(), [](const Place& a, const Place& b) { return a.key > b.key; });

    List<int> chosen;
    for (const Place& place : places) {
        if (int(chosen.size()) < count)
            chosen.push_back(place.index);
    }
    return chosen;
}

int Utils::GetRandomSeed() { return RandomNumber(0, 999998); }

List<Vec2> Utils::GetRandomPos(const List<Shared<TemplateResourcesData>>& resDataList, int count, Random& random)
{
    List<Vec2> places;
    // The whole list is shuffled whatever count is, so the random state afterwards depends on the
    // number of records and not on how many places were wanted.
    for (const Shared<TemplateResourcesData>& data : random.Shuffle(resDataList)) {
        if (int(places.size()) < count)
            places.push_back(data->GetPos());
    }
    return places;
}

List<Vec2> Utils::GetRandomPos(const List<Shared<TemplateResourcesData>>& resDataList, int count, int seed)
{
    QuillDebug::Log(Format("GetRandomPos0000---------{0}", seed));
    Random random(seed);
    const List<Vec2> places = GetRandomPos(resDataList, count, random);
    QuillDebug::Log(Format("GetRandomPos1111---------{0}", random.Seed));
    return places;
}

Colour Utils::RandomWriteColor(const List<Colour>& baseColorList)
{
    List<Colour>& left = LessonData::instance().RandomColorList;
    if (left.empty())
        QuillDebug::Log("[笔迹颜色] 写字颜色已经用完，补充颜色");
    // Takes the colour out of the list held in LessonData, so it does not return before the list
    // is refilled. baseColorList must have a colour in it when that list is empty.
    const Colour colour = RandomHelper::Draw(left, baseColorList);
    QuillDebug::Log(Format("[笔迹颜色] 随机的颜色为：{0}", PrintValue(colour)));
    return colour;
}

}
