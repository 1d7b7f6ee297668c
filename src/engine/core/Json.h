#pragma once
#include "engine/core/Fields.h"

#include <nlohmann/json.hpp>

// For sources that look into JSON themselves; records need only Fields.h. Slow to compile: never in a header.
namespace engine {

// Null, after one log line, when the text cannot be read. A text or a number in it that is damaged is one line, too,
// and the rest is read.
std::optional<Json> ParseJson(std::string_view text, std::string_view file = "JSON");
std::optional<Json> ParseJson(std::string_view text, const Place& top);
// The member that a field of this name would get: as it is written, else ignoring case. Null when there is none.
const Json* FindMember(const Json& json, std::string_view key);
// A member as a text: empty when it is missing, null, or no single value.
std::string TextOf(const Json& json, std::string_view key);

}
