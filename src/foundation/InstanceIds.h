#pragma once
#include <cstdint>

// Numbers by which reports tell things apart.
namespace QuillbayTemplate::Utils {

int64_t GenerateIntID(); // positive, and nobody else's
int64_t CreateInstanceId(int64_t typeId, int64_t subTypeId, int64_t eventId);
int GetTypeId(int64_t instanceId);
int GetSubTypeId(int64_t instanceId);
int GetEventId(int64_t instanceId);

}
