/*
 * Checks that Map keeps its entries at their addresses and in order of insertion, that List
 * refuses places it doesn't have, and that using an empty Shared throws.
 */
#include "engine/core/Fields.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(ListTest, AMapKeepsItsValuesWhereTheyAre)
{
    Map<int, std::string> map { { 7, "seven" } };
    const std::string& seven = map[7];
    // Writes the keys 100 down to 1, with 7 assigned to itself, so Remove leaves 99.
    for (int i = 0; i < 100; ++i)
        map[100 - i] = map[7];
    map.Remove(50);
    EXPECT_EQ(&seven, map.Find(7));
    const Map<int, std::string> copy = map;
    map.Clear();
    EXPECT_EQ(copy.size(), 99u);
    EXPECT_EQ(copy.begin()->first, 7);
    EXPECT_EQ(copy.At(1), "seven");
}

TEST(ListTest, NoPlaceOutsideAListCanBeReached)
{
    List<int> list;
    EXPECT_THROW(list.back(), std::out_of_range);
    EXPECT_THROW(list[0], std::out_of_range);
}

TEST(ListTest, AMissingRecordThrows)
{
    const Shared<Record> none;
    EXPECT_FALSE(none.As<Described>());
    try {
        none->GetFields();
        ADD_FAILURE() << "it was used";
    } catch (const std::runtime_error& problem) {
        EXPECT_EQ(std::string(problem.what()), "missing reference: engine::Record");
    }
}

}
}
