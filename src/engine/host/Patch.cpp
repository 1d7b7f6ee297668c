#include "engine/host/Patch.h"

#include "engine/core/Callback.h"
#include "engine/core/Crypto.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"

#include <dlfcn.h>
#include <map>

namespace engine::Patch {

using Entry = void (*)();

// The system knows a library by its path and would take the old one again, so each has a path of its own.
static Entry Load(ByteView library, const std::string& digest)
{
    const std::string file = Files::Join(Folders::Cache(), "patch-" + digest);
    if (!Files::Write(file, library))
        return nullptr;
    void* handle = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
    const auto entry = reinterpret_cast<Entry>(handle ? dlsym(handle, "apply_patch") : nullptr);
    if (!entry)
        Log::Error(std::string("no patch: ") + dlerror());
    Files::Delete(file);
    return entry;
}

bool Apply(ByteView library)
{
    static std::map<std::string, Entry> loaded;
    const std::string digest = ToHex(Md5(library));
    auto found = loaded.find(digest);
    if (found == loaded.end()) {
        const Entry entry = Load(library, digest);
        if (!entry)
            return false;
        found = loaded.emplace(digest, entry).first;
    }
    try {
        found->second();
    } catch (...) {
        LogFailure("patch");
        Revert();
        return false;
    }
    return true;
}

void Revert() { Class::RestoreReplaced(); }

}
