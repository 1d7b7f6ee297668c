#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// The one check of addresses from outside: http or https, with a host. Nothing else is fetched or opened.
bool IsWebAddress(std::string_view address);

std::string HostOf(std::string_view address); // with its scheme and port: "https://a.cn:80"
std::string FileNameOf(std::string_view address); // after the last slash, without the query; paths have one, too

// As an address is sent: what may not stand in it is percent-encoded, and escapes that are there stay. Records keep it
// as it came.
std::string EscapeAddress(std::string_view address);
std::string EscapeValue(std::string_view text); // any text, as a value of an address's query
// Any text, as one part of an address's path. Letters of all scripts stay as they are until the address is sent.
std::string EscapePart(std::string_view text);

// "Sun, 06 Nov 1994 08:49:37 GMT", as headers have it.
std::string HttpDate(int64_t unixSeconds);

}
