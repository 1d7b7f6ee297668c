#include "engine/net/Address.h"

#include "engine/core/Text.h"

#include <algorithm>
#include <ctime>

namespace engine {

static size_t HostEnd(std::string_view address)
{
    const size_t start = address.find("://");
    return start == address.npos ? address.size() : std::min(address.find_first_of("/?#", start + 3), address.size());
}

std::string HostOf(std::string_view address) { return Lower(address.substr(0, HostEnd(address))); }

std::string FileNameOf(std::string_view address)
{
    address = address.substr(0, address.find('?'));
    return std::string(address.substr(address.rfind('/') + 1));
}

bool IsWebAddress(std::string_view address)
{
    const std::string start = HostOf(address);
    const size_t scheme = start.starts_with("http://") ? 7 : start.starts_with("https://") ? 8 : start.size();
    return scheme < start.size()
        && std::none_of(start.begin(), start.end(), [](char c) { return (c >= 0 && c <= ' ') || c == '\\'; });
}

static constexpr std::string_view digits = "0123456789ABCDEFabcdef";

static std::string Escape(uint8_t c) { return { '%', digits[c >> 4], digits[c & 15] }; }

std::string EscapeValue(std::string_view text)
{
    std::string escaped;
    for (char c : text) {
        const bool isPlain = (c >= '0' && c <= '9') || ((c | 32) >= 'a' && (c | 32) <= 'z')
            || std::string_view("-._~").find(c) != std::string_view::npos;
        escaped += isPlain ? std::string(1, c) : Escape(uint8_t(c));
    }
    return escaped;
}

std::string EscapePart(std::string_view text)
{
    std::string escaped;
    for (char c : text)
        escaped
            += std::string_view("/?#%\\").find(c) == std::string_view::npos ? std::string(1, c) : Escape(uint8_t(c));
    return escaped;
}

std::string EscapeAddress(std::string_view address)
{
    const auto isDigit = [&](size_t i) { return i < address.size() && digits.find(address[i]) != digits.npos; };

    const size_t hostEnd = HostEnd(address); // a host's name has its own rules
    std::string escaped(address.substr(0, hostEnd));
    for (size_t i = hostEnd; i < address.size(); ++i) {
        const uint8_t c = address[i];
        const bool isEscape = c == '%' && isDigit(i + 1) && isDigit(i + 2);
        if (isEscape
            || (c > ' ' && c < 0x7F && std::string_view("%\"<>\\^`{|}").find(char(c)) == std::string_view::npos))
            escaped += char(c);
        else
            escaped += Escape(c);
    }
    return escaped;
}

std::string HttpDate(int64_t unixSeconds)
{
    static constexpr const char* days[] = { "Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat" };
    static constexpr const char* months[]
        = { "Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec" };
    const time_t time = unixSeconds;
    tm parts {};
    gmtime_r(&time, &parts);
    char text[40];
    std::snprintf(text, sizeof text, "%s, %02d %s %04d %02d:%02d:%02d GMT", days[parts.tm_wday], parts.tm_mday,
        months[parts.tm_mon], parts.tm_year + 1900, parts.tm_hour, parts.tm_min, parts.tm_sec);
    return text;
}

}
