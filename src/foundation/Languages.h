#pragma once
#include "engine/core/Text.h"

// In which language a text is written, as far as its characters tell.
namespace QuillbayTemplate::Utils {

bool IsChinese(char16_t c);
bool CheckIsChinese(std::string_view str); // any of it
bool CheckAllIsChinese(std::string_view str);
bool CheckIsPinYin(std::string_view str); // letters with or without tone numbers
bool IsEnglishString(std::string_view objString);
bool IsEnglishAndNumberString(std::string_view objString);
bool IsNumberString(std::string_view objString);
std::string GetChineseStr(std::string_view content); // only the Chinese of it
std::string GetChineseSvgName(std::string_view word); // the number of its last character; an empty word throws
// English commas in an English text. Of a part of one, the whole sentence decides.
std::string InItsOwnMarks(std::string_view text, std::string_view sentence = {});
std::string ReplacePoint(std::string_view option); // its commas are no separators then

}
