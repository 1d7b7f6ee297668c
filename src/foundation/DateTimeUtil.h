#pragma once
#include <chrono>
#include <cstdint>
#include <string>

namespace QuillbayTemplate {

// Dates as the calendar on the wall has them, and time stamps in milliseconds since 1970.
namespace DateTimeUtil {

using DateTime = std::chrono::local_time<std::chrono::milliseconds>;

DateTime Now();
int64_t GetCurrentMillisecondsInUTC();
int64_t GetCurrentSecondsInUTC();
int64_t GetTimeStamp(DateTime dateTime);
DateTime GetLocalDateTime(int64_t timeStamp);

int GetDaysInMonth(DateTime date);
int CalcDiffDay(DateTime begin, DateTime end); // midnights between them
int CalcDiffMonth(DateTime begin, DateTime end);
DateTime SetDay(DateTime dt, int day); // the last one in a month that is too short; 0 is the day before the first

}

namespace Utils {
int64_t GetMillionSeconds(); // since 1970
std::string ToGMTString(std::chrono::system_clock::time_point dt);
// "2024-05-01T09:30:00+08:00": the local time, to the second. Without an offset, it is read as the time here.
std::string ToIsoString(std::chrono::system_clock::time_point time);
bool ParseIsoString(const std::string& text, std::chrono::system_clock::time_point& time);
}

}
