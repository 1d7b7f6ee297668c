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

FIELDS(KeptReport, Record, method, url, body, refusedAt)

namespace ReportStore {

static constexpr int64_t longest = 30ll * 24 * 60 * 60 * 1000; // in milliseconds
static constexpr size_t vectorSize = 16, keySize = 32, timeSize = 16;

static std::string Root() { return Files::Join(engine::Folders::Data(), "reports"); }

List<std::string> Folders() { return Files::FoldersIn(Root()); }
std::string FolderFor(const std::string& url) { return Files::Join(Root(), ToHex(Md5(AsBytes(HostOf(url))))); }

static constexpr const char* keyName = "ReportKey";

static Bytes Key() // none on a new device
{
    Bytes key;
    return FromBase64(KeyValues::Get(keyName), key) && key.size() == keySize ? key : Bytes();
}

static Bytes MakeKey()
{
    const Bytes key = RandomBytes(keySize);
    return KeyValues::Set(keyName, ToBase64(key)) ? key : Bytes();
}

// The time, which grows even when the clock is set back meanwhile, and something that no other run has at this moment.
static std::string NextName()
{
    static int64_t last = 0;
    last = std::max(Clock::UnixMilliseconds(), last + 1);
    const std::string time = ToText(last);
    return Format("{0}{1}-{2}", std::string(timeSize - time.size(), '0'), time, ToHex(RandomBytes(4)));
}

static bool Write(const std::string& file, const KeptReport& report)
{
    const Bytes known = Key(), key = known.empty() ? MakeKey() : known, vector = RandomBytes(vectorSize);
    if (key.empty())
        return false;
    FileWriter writer(file);
    return writer.Write(vector) && writer.Write(EncryptAes(AsBytes(ToJson(report)), key, vector)) && writer.Finish();
}

std::string Keep(const KeptReport& report)
{
    const std::string file = Files::Join(FolderFor(report.url), NextName());
    return Write(file, report) ? file : "";
}

static Shared<KeptReport> Decipher(ByteView content, const Bytes& key)
{
    if (content.size() <= vectorSize)
        return nullptr;
    const auto plain = DecryptAes(content.subspan(vectorSize), key, content.subspan(0, vectorSize));
    const auto report = std::make_shared<KeptReport>();
    return plain && FromJson(*report, AsText(*plain), "a kept report") ? report : nullptr;
}

Shared<KeptReport> Read(const std::string& file)
{
    const std::optional<Bytes> content = Files::Read(file);
    const Bytes key = Key();
    if (!content || key.empty()) // another run has sent it, or the next one can read it
        return nullptr;
    Shared<KeptReport> report = Decipher(*content, key);
    if (!report)
        Drop(file, "it cannot be read");
    return report;
}

bool DropIfRefusedForLong(const std::string& file, KeptReport report)
{
    const int64_t now = Clock::UnixMilliseconds();
    if (!report.refusedAt) {
        report.refusedAt = now;
        Write(file, report);
    }
    if (report.refusedAt >= now - longest)
        return false;
    Drop(file, "its server has refused it for thirty days");
    return true;
}

void Drop(const std::string& file, std::string_view why)
{
    QuillDebug::LogErrorNet(Format("the report {0} is given up: {1}", Files::Name(file), why));
    Files::Delete(file);
}

}

}
