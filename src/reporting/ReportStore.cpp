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
static constexpr size_t vectorSize = 16, keySize = 32, timeSize = 16;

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

static int64_t TimeOf(const std::string& file)
{
    int64_t made = 0;
    ParseNumber(Files::Name(file).substr(0, timeSize), made);
    return made;
}

// The time, which grows even when the clock is set back, and something that another run at this moment doesn't have.
static std::string NextName(const std::string& folder)
{
    const List<std::string> files = Files::FilesIn(folder);
    const int64_t last = files.empty() ? 0 : TimeOf(files.back());
    const std::string time = ToText(std::max(Clock::UnixMilliseconds(), last + 1));
    return Format("{0}{1}-{2}", std::string(timeSize - time.size(), '0'), time, ToHex(RandomBytes(4)));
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
    Shared<KeptReport> report = Decipher(file);
    if (!report && Files::Exists(file)) // else another run has sent it
        Drop(file, "it cannot be read");
    return report;
}

bool DropIfOld(const std::string& file)
{
    if (TimeOf(file) >= Clock::UnixMilliseconds() - longest)
        return false;
    Drop(file, "no server has taken it for thirty days");
    return true;
}

void Drop(const std::string& file, std::string_view why)
{
    QuillDebug::LogErrorNet(Format("the report {0} is given up: {1}", Files::Name(file), why));
    Files::Delete(file);
}

}

}
