#include "foundation/InstanceIds.h"

#include "engine/core/Random.h"

namespace QuillbayTemplate {

int64_t Utils::GenerateIntID() { return engine::NewId(); }

constexpr int64_t kinds = 10000; // of each sort that a number can hold
int64_t Utils::CreateInstanceId(int64_t typeId, int64_t subTypeId, int64_t eventId)
{
    return typeId + kinds * (subTypeId + kinds * eventId);
}
int Utils::GetTypeId(int64_t instanceId) { return int(instanceId % kinds); }
int Utils::GetSubTypeId(int64_t instanceId) { return int(instanceId / kinds % kinds); }
int Utils::GetEventId(int64_t instanceId) { return int(instanceId / kinds / kinds); }

}
