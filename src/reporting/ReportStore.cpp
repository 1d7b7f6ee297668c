#include "reporting/ReportStore.h"

#include "engine/core/Base64.h"
#include "engine/core/Clock.h"
#include "engine/core/Crypto.h"
#include "engine/core/Random.h"
#include "engine/net/Address.h"
#include "engine/storage/Files.h"
#include "engine/storage/KeyValues.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(KeptReport, Record, method, url, body)

namespace ReportStore {

static constexpr int64_t longest = 30ll * 24 * 60 * 60 * 1000; // in milliseconds
static constexpr size_t vectorSize = 16, keySize = 32, nameSize = 16;

static std::string Root() { return Files::Join(engine::Folders::Data(), "reports"); }

List<std::string> Folders() { return Files::FoldersIn(Root()); }
std::string FolderFor(const std::string& url) { return Files::Join(Root(), ToHex(Md5(AsBytes(HostOf(url))))); }

static Bytes Key()
{
    constexpr const char* name = "ReportKey";
    Bytes key;
    if (FromBase64(KeyValues::Get(name), key) && key.size() == keySize)
        return key;
    key = RandomBytes(keySize);
    return KeyValues::Set(name, ToBase64(key)) ? key : Bytes();
}

// The time, but no two are the same, and they grow even when the clock is set back.
static std::string NextName(const std::string& folder)
{
    int64_t last = 0;
    if (const List<std::string> files = Files::FilesIn(folder); !files.empty())
        ParseNumber(Files::Name(files.back()), last);
    const std::string name = ToText(std::max(Clock::UnixMilliseconds(), last + 1));
    return std::string(nameSize - name.size(), '0') + name;
}

std::string Keep(const KeptReport& report)
{
    const Bytes key = Key(), vector = RandomBytes(vectorSize);
    if (key.empty())
        return {};
    const std::string folder = FolderFor(report.url), file = Files::Join(folder, NextName(folder));
    FileWriter writer(file);
    const bool isKept
        = writer.Write(vector) && writer.Write(EncryptAes(AsBytes(ToJson(report)), key, vector)) && writer.Finish();
    return isKept ? file : "";
}

static Shared<KeptReport> Decipher(const std::string& file)
{
    const Bytes content = Files::Read(file).value_or(Bytes()), key = Key();
    if (content.size() <= vectorSize || key.empty())
        return nullptr;
    const ByteView whole(content);
    const auto plain = DecryptAes(whole.subspan(vectorSize), key, whole.subspan(0, vectorSize));
    const auto report = std::make_shared<KeptReport>();
    return plain && FromJson(*report, AsText(*plain), "a kept report") ? report : nullptr;
}

Shared<KeptReport> Read(const std::string& file)
{
    int64_t made = 0;
    if (!ParseNumber(Files::Name(file), made) || made < Clock::UnixMilliseconds() - longest) {
        Drop(file, "no server has taken it for thirty days");
        return nullptr;
    }
    Shared<KeptReport> report = Decipher(file);
    if (!report)
        Drop(file, "it cannot be read");
    return report;
}

void Drop(const std::string& file, std::string_view why)
{
    QuillDebug::LogErrorNet(Format("the report {0} is given up: {1}", Files::Name(file), why));
    Files::Delete(file);
}

}

}
