#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Error, Assert, Warning, Information, Exception };

// The platform's log: every line, the engine's own too, from any thread.
namespace Log {

// What becomes of a line is decided above the engine. Until somebody does, all are printed.
inline void (*Decide)(LogLevel level, std::string_view text) = nullptr;
void Print(LogLevel level, std::string_view text);

void Write(LogLevel level, std::string_view text);
inline void Error(std::string_view text) { Write(LogLevel::Error, text); }
inline void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
inline void Information(std::string_view text) { Write(LogLevel::Information, text); }

// Who wrote a line, and who called that. To find their names takes long, so they are found when somebody asks.
class Callers {
public:
    Callers();
    std::string Names() const; // one a line

private:
    void* frames[24];
    int count;
};

// Called for every line that is printed, on that thread. A listener may log in turn, but is not called for its own
// lines.
using Listener = std::function<void(const std::string& text, const Callers& callers, LogLevel level)>;
int Listen(Listener listener); // the number that StopListening takes
void StopListening(int number);

void ToTerminal(bool on); // on at start

}

}
