#pragma once
#include <cstdint>
#include <string>

// Numbers in English words.
namespace QuillbayTemplate::NumUtil {

std::string analyze(int64_t num); // "one thousand two hundred and thirty four"; up to nine digits
std::string analyze(const std::string& num);
std::string NumberToEnglishString(int number); // "and" between all parts; empty below 0

}
