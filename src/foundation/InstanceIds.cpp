#include "foundation/InstanceIds.h"

#include "engine/core/Random.h"

namespace QuillbayTemplate {

// As the first half of a GUID reads: its version, 4, and 60 bits of chance.
int64_t Utils::GenerateIntID()
{
    constexpr int64_t version = int64_t(4) << 60, chance = (int64_t(1) << 60) - 1;
    return version | (engine::NewId() & chance);
}

constexpr int64_t kinds = 10000; // of each sort that a number can hold
int64_t Utils::CreateInstanceId(int64_t typeId, int64_t subTypeId, int64_t eventId)
{
    return typeId + kinds * (subTypeId + kinds * eventId);
}
int Utils::GetTypeId(int64_t instanceId) { return int(instanceId % kinds); }
int Utils::GetSubTypeId(int64_t instanceId) { return int(instanceId / kinds % kinds); }
int Utils::GetEventId(int64_t instanceId) { return int(instanceId / kinds / kinds); }

}
