/*
 * Compiles regular expressions with PCRE2 and searches text with them. Text is turned into 16-bit
 * units for the library and back again for results, so starts and lengths count units. Search does
 * the work behind IsIn, Find, FindAll and Split, and Replace builds on Split. A pattern that does
 * not compile leaves code null; Search then finds nothing, and Split gives the text as one part.
 */
#include "engine/core/Pattern.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

// Has to stand before the include: it decides which width the library's names without a suffix,
// such as pcre2_compile, stand for.
#define PCRE2_CODE_UNIT_WIDTH 16
#include <pcre2.h>

namespace engine {

static PCRE2_SPTR16 Units(std::u16string_view text) { return reinterpret_cast<PCRE2_SPTR16>(text.data()); }

static std::string Explain(int error)
{
    PCRE2_UCHAR16 text[120];
    const int length = pcre2_get_error_message(error, text, std::size(text));
    // The length is negative when the library has no message or it did not fit; that counts as
    // empty.
    return FromUnits({ reinterpret_cast<const char16_t*>(text), size_t(std::max(length, 0)) });
}

Pattern::Pattern(std::string_view pattern, bool ignoreCase)
{
    const std::unique_ptr<pcre2_compile_context, decltype(&pcre2_compile_context_free)> context(
        pcre2_compile_context_create(nullptr), &pcre2_compile_context_free);
    pcre2_set_newline(context.get(), PCRE2_NEWLINE_LF);
    const std::u16string units = ToUnits(pattern);
    int error = 0;
    PCRE2_SIZE offset = 0;
    pcre2_code* made = pcre2_compile(
        Units(units), units.size(), PCRE2_UCP | (ignoreCase ? PCRE2_CASELESS : 0), &error, &offset, context.get());
    if (!made) {
        Log::Error(Format("pattern {0}: {1} at {2}", pattern, Explain(error), offset));
        return;
    }
    // Only speed depends on this, so the result is not looked at: without machine code,
    // pcre2_match interprets the pattern.
    pcre2_jit_compile(made, PCRE2_JIT_COMPLETE);
    // Copies of a Pattern share the compiled code, and the last one frees it.
    code = std::shared_ptr<const void>(
        made, [](const void* held) { pcre2_code_free(static_cast<pcre2_code*>(const_cast<void*>(held))); });
}

static std::vector<Pattern::Match> Search(const void* held, std::u16string_view text, size_t most = size_t(-1))
{
    std::vector<Pattern::Match> found;
    const auto* code = static_cast<const pcre2_code*>(held);
    if (!code)
        return found;
    const std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> data(
        pcre2_match_data_create_from_pattern(code, nullptr), &pcre2_match_data_free);
    // The end of the text is a valid place to start, or "$" would find nothing in an empty text.
    for (size_t from = 0; from <= text.size() && found.size() < most;) {
        const int result = pcre2_match(code, Units(text), text.size(), from, 0, data.get(), nullptr);
        if (result < 0) {
            // Finding nothing more is the normal end. Other errors, such as a match limit, are
            // logged, and the matches found so far are still returned.
            if (result != PCRE2_ERROR_NOMATCH)
                Log::Error("a pattern gave up: " + Explain(result));
            break;
        }
        const PCRE2_SIZE* offsets = pcre2_get_ovector_pointer(data.get());
        Pattern::Match& match = found.emplace_back(Pattern::Match { offsets[0], offsets[1] - offsets[0], {} });
        for (uint32_t i = 0; i < pcre2_get_ovector_count(data.get()); ++i) {
            const size_t start = offsets[2 * i], end = offsets[2 * i + 1];
            // A group that took no part keeps its place as an empty string, so that the numbers of
            // later groups stay right.
            match.groups.push_back(start == PCRE2_UNSET ? std::string() : FromUnits(text.substr(start, end - start)));
        }
        // For "b*" in "abc" the matches are empty at 0, "b" at 1, empty at 2 and empty at 3; then
        // from is 4 and the loop ends.
        from = offsets[1] + (match.length ? 0 : 1); // an empty match must not stand still
    }
    return found;
}

bool Pattern::IsIn(std::string_view text) const { return !Search(code.get(), ToUnits(text), 1).empty(); }

std::optional<Pattern::Match> Pattern::Find(std::string_view text) const
{
    std::vector<Match> found = Search(code.get(), ToUnits(text), 1);
    return found.empty() ? std::nullopt : std::optional(std::move(found[0]));
}

std::vector<Pattern::Match> Pattern::FindAll(std::string_view text) const { return Search(code.get(), ToUnits(text)); }

std::vector<std::string> Pattern::Split(std::string_view text) const
{
    const std::u16string units = ToUnits(text);
    std::vector<std::string> parts;
    size_t start = 0;
    for (const Match& match : Search(code.get(), units)) {
        // Neighbouring matches leave an empty part: "a,,b" split at "," gives "a", "" and "b". So
        // n matches give n + 1 parts, with one gap for each match, which is what Replace relies
        // on.
        parts.push_back(FromUnits(std::u16string_view(units).substr(start, match.start - start)));
        start = match.start + match.length;
    }
    parts.push_back(FromUnits(std::u16string_view(units).substr(start)));
    return parts;
}

std::string Pattern::Replace(std::string_view text, std::string_view by) const { return Join(Split(text), by); }

bool IsPunctuation(char16_t unit)
{
    // Compiled at the first call and kept for later ones.
    static const Pattern punctuation("\\p{P}");
    return punctuation.IsIn(FromUnits({ &unit, 1 }));
}

}
