#include "engine/storage/KeyValues.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace engine {

struct StoredTexts : Record {
    HAS_FIELDS
    Map<std::string, std::string> texts;
};
FIELDS(StoredTexts, Record, texts)

namespace KeyValues {

static std::string Place() { return Folders::Data() + "/keyvalues.json"; }

static StoredTexts Read()
{
    StoredTexts stored;
    if (const std::string json = Files::ReadText(Place()); !json.empty())
        FromJson(stored, json, Place());
    return stored;
}

std::string Get(std::string_view key) { return Read().texts.ValueOr(std::string(key)); }

bool Set(std::string_view key, std::string_view value)
{
    if (FromUnits(ToUnits(key)) != key) {
        Log::Error("a key with broken characters cannot be kept");
        return false;
    }
    StoredTexts stored = Read();
    stored.texts[std::string(key)] = value;
    FileWriter file(Place());
    return file.Write(AsBytes(ToJson(stored))) && file.Finish(true);
}

}

}
