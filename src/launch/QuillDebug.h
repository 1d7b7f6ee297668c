#pragma once
#include <string>
#include <string_view>

namespace QuillbayTemplate {

// The log, which the engine's lines go through, too. In the release environment the device's own log stays empty; what
// the server asks to see is uploaded in any. No line shows launch parameters, keys or recordings.
class QuillDebug {
public:
    static bool IsDebug(); // until a launch says otherwise, too
    static inline bool tellsErrors = false; // in release, too: for those who write lessons

    static void Log(std::string_view info);
    static void LogWarning(std::string_view info);
    static void LogError(std::string_view info);

    // Uploaded as well, while the server wants it.
    static void LogNet(std::string_view info);
    static void LogErrorNet(std::string_view info);
    static void ReportLog(std::string_view info); // only that

    // Lines that are collected for the file AssetsLog.txt, which then holds those since the last time.
    static void LogMessage(std::string_view info);
    static const std::string& GetLogMessage() { return _message; }
    static void LogFile(std::string_view info = {}, std::string_view folder = {});

    // The text with its secrets blotted out.
    static std::string Masked(std::string_view text);

    static inline void (*Upload)(const std::string& line) = nullptr; // set by the reporter of such lines

private:
    static inline std::string _message;
};

}
