#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

int RandomNumber(int low, int high); // both included
double RandomFraction(); // from 0 to below 1
template<class List>
typename List::value_type AnyOf(const List& list) // which has some
{
    return list[size_t(RandomNumber(0, int(list.size()) - 1))];
}
void SeedRandom(uint64_t seed); // a test's shuffles are the same each time

// From the system's strong source, which no seed changes.
std::vector<uint8_t> RandomBytes(size_t count);
std::string NewGuid(); // of version 4: "1b4e28ba-2fa1-4…"
int64_t NewId(); // positive

}
