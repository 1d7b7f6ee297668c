#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A regular expression as the lessons write them. It works on 16-bit units, as all counting does: "." is any unit but a
// line feed, "$" also stands before a last line feed, "\w" and "\d" know all scripts. Make it once: static const
// Pattern scene("^s-\\d+");
class Pattern {
public:
    // One log line for a broken pattern, which then matches nothing.
    explicit Pattern(std::string_view pattern, bool ignoreCase = false);

    struct Match {
        size_t start = 0, length = 0; // in units
        std::vector<std::string> groups; // all of it, then what stands in brackets; empty where nothing did
        const std::string& Text() const { return groups[0]; }
    };

    bool IsIn(std::string_view text) const;
    std::optional<Match> Find(std::string_view text) const;
    std::vector<Match> FindAll(std::string_view text) const;
    std::string Replace(std::string_view text, std::string_view by) const; // every match; "by" stands as it is
    std::vector<std::string> Split(std::string_view text) const;

private:
    std::shared_ptr<const void> code;
};

bool IsPunctuation(char16_t unit); // of any script

}
