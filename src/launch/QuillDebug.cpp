#include "launch/QuillDebug.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Pattern.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"

namespace QuillbayTemplate {

bool QuillDebug::IsDebug() { return !LessonData::HasInstance() || Launch().envType != EnvType::Release; }

std::string QuillDebug::Masked(std::string_view text)
{
    static const std::string names = "\"(?:encodeParams|mp3Bytes|voiceBytes|token|key)";
    static const Pattern patterns[] = {
        Pattern(names + R"("\s*:\s*"\K(?:[^"\\]++|\\.)++)", true), // "key":"value"
        Pattern(names + R"(\\+"\s*:\s*\\+"\K(?:[^"\\]++|\\[^"])++)", true), // that inside a text of JSON
        Pattern(R"(\bencodeParams(?:=|: )\K[^&"\s]++)"), // in an address or a list
    };
    std::string masked(text);
    for (const Pattern& pattern : patterns)
        masked = pattern.Replace(masked, "***");

    // The launch's parameters also wherever else they stand, and what leads to the speech services, which they repeat.
    constexpr size_t shortest = 7; // what is shorter is no secret, and may stand in any text
    if (LessonData::HasInstance()) {
        const SpeechConfig& speech = LessonData::instance().GameConfig.SpeechConfig;
        for (const std::string* secret : { &Launch().encodeParams, &speech.xf_host, &speech.xf_app_id,
                 &speech.xf_api_key, &speech.xf_api_secret, &speech.xs_app_id, &speech.xs_secret }) {
            if (secret->size() >= shortest && masked.find(*secret) != masked.npos)
                masked = Replace(masked, *secret, "***");
        }
    }
    return masked;
}

static bool IsError(LogLevel level) { return level != LogLevel::Information && level != LogLevel::Warning; }

static void Write(LogLevel level, std::string_view info)
{
    if (QuillDebug::IsDebug() || (QuillDebug::tellsErrors && IsError(level)))
        Log::Print(level, QuillDebug::Masked(info));
}

// The lines that were written past here. Of the errors among them the server may want to see each, but not one that its
// own answer leads to again and again.
static void Take(LogLevel level, std::string_view info)
{
    if (Loop::Home::IsElsewhere())
        return Loop::Post([level, info = std::string(info)] { Take(level, info); });
    Write(level, info);
    static size_t last = 0;
    const size_t line = std::hash<std::string_view>()(info);
    if (IsError(level) && std::exchange(last, line) != line)
        QuillDebug::ReportLog(info);
}
[[maybe_unused]] static const auto decider = Log::Decide = &Take;

void QuillDebug::Log(std::string_view info) { Write(LogLevel::Information, info); }
void QuillDebug::LogWarning(std::string_view info) { Write(LogLevel::Warning, info); }
void QuillDebug::LogError(std::string_view info) { Write(LogLevel::Error, info); }

void QuillDebug::LogNet(std::string_view info)
{
    Log(info);
    ReportLog(info);
}

void QuillDebug::LogErrorNet(std::string_view info)
{
    LogError(info);
    ReportLog(info);
}

void QuillDebug::ReportLog(std::string_view info)
{
    if (!RemoteConstants::logOnOff || !Upload)
        return;
    Log("日志上报");
    Upload(Masked(info));
}

void QuillDebug::LogMessage(std::string_view info)
{
    _message.append(Masked(info)).append("\n");
    Log(info);
}

void QuillDebug::LogFile(std::string_view info, std::string_view folder)
{
    if (!info.empty())
        LogMessage(info);
    const std::string file = Files::Join(folder.empty() ? Folders::Data() : folder, "AssetsLog.txt");
    if (!_message.empty() && Files::Write(file, "\xEF\xBB\xBF" + _message))
        _message.clear();
}

}
