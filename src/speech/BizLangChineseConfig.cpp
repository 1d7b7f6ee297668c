/*
 * Prepares Chinese text for the speech services, and turns their answers into judged pieces.
 * ParseReadCharacter fills a RecordCharacter with the text as shown, the characters to read and
 * the kind of test for each service. AddXfWord, AddXsWord and AddAzureWord append one MatchWords
 * for each piece they accept, in the order they are called. GetMatchWord then goes through the
 * shown text, looks up a result for each character that is read, and colours the matched ones.
 */
#include "speech/BizLangChineseConfig.h"

#include "data/DataSimple.h"
#include "engine/core/Json.h"
#include "foundation/Languages.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"

#include <pugixml.hpp>

namespace QuillbayTemplate {

FIELDS(BizLangChineseConfig, JudgedLangConfig)

using QuillbayConstant::ContentType;
using QuillbayConstant::ReadTypes;

ReadTypes BizLangChineseConfig::GetXfReadTypes(ContentType ct) const
{
    return ct == ContentType::WORD ? ReadTypes::read_syllable
        : ct == ContentType::VERB  ? ReadTypes::read_word
                                   : ReadTypes::read_sentence;
}
std::string BizLangChineseConfig::GetXsReadTypes(ContentType ct) const
{
    return ct == ContentType::WORD || ct == ContentType::VERB ? XsCnContentType::Type_Word : XsCnContentType::Type_Sent;
}

std::string BizLangChineseConfig::GetXfReadCharacter(const std::string& ch, int) const
{
    return Utils::GetChineseStr(ch);
}
std::string BizLangChineseConfig::GetLangCharacter(const std::string& ch) const { return Utils::GetChineseStr(ch); }
bool BizLangChineseConfig::EscapeCheckXfMatchResult(char16_t ch) const { return !Utils::IsChinese(ch); }

RecordCharacter BizLangChineseConfig::ParseReadCharacter(const DataSimple& data, const std::string& msg, ContentType ct)
{
    RecordCharacter character;
    if (msg.empty())
        return character;
    QuillDebug::Log("ParseReadCharacter----------" + msg);
    // These keep msg even when the characters to read come from an option, since GetMatchWord
    // colours LangCharacter.
    character.OriginalCharacter = character.LangCharacter = msg;
    character.XfReadType = GetXfReadTypes(ct);
    character.XsReadType = GetXsReadTypes(ct);

    // Where the text shows something else, the first options hold the characters.
    std::string text = msg, read = Utils::GetChineseStr(msg);
    const List<Shared<OptionData>> options = data.GetOptionList();
    // Stops at the first text with Chinese in it: for "ni" with the options "A" and "你", both text
    // and read end as "你". If neither option has any, read stays empty and text holds the last
    // option tried.
    for (size_t i = 0; i < 2 && i < options.size() && read.empty(); ++i) {
        text = options[i]->Option;
        read = Utils::GetChineseStr(text);
    }
    character.XfPhoneticCharacter = character.XsPhoneticCharacter = text;
    character.XfReadCharacter = character.XsReadCharacter = read;
    QuillDebug::Log("readChs=" + read + " chs=" + text);
    return character;
}

// ---- Results

void BizLangChineseConfig::AddXfWord(Words& words, const pugi::xml_node& entry) const
{
    const std::string_view content = entry.attribute("content").value();
    bool isMatch = false;
    for (const pugi::xml_node& syllable : entry.children()) {
        if (content != syllable.attribute("content").value()
            || std::string_view(syllable.attribute("rec_node_type").value()) != "paper")
            continue;
        for (const pugi::xml_node& phone : syllable.children()) {
            int64_t errors = -1;
            // One phone with the error number 0 is enough: 3 and 0 give a match, 3 and 3 none.
            // Text that is no number never matches.
            isMatch |= ParseNumber(phone.attribute("perr_msg").value(), errors) && !errors;
        }
    }
    // Added without a match too, so that the character is judged as wrong and not as missing.
    words.push_back(std::make_shared<MatchWords>(std::string(content), isMatch));
}

// Some tools write a character as "\u4F60", and that once more as JSON.
static std::string Unescaped(const std::string& text)
{
    if (text.find('\\') == text.npos)
        return text;
    // Between quotes the text is read as a JSON string. The last argument turns off exceptions, so
    // text that does not parse comes back unchanged.
    const Json plain = Json::parse('"' + text + '"', nullptr, false);
    return plain.is_string() ? plain.get<std::string>() : text;
}

void BizLangChineseConfig::AddXsWord(Words& words, const Json& entry, bool isInSentence) const
{
    // A score counts only beside an "overall"; an entry that lacks either number gets 0.
    const bool hasScore = NumberOf(entry, "overall") && NumberOf(entry, "score");
    const float score = hasScore ? *NumberOf(entry, "score") : 0;
    std::string word = Unescaped(TextOf(entry, "chn_char"));
    if (!isInSentence) {
        word = Utils::GetChineseStr(word);
        if (word.empty()) // a mark, which nobody reads
            return;
    }
    words.push_back(std::make_shared<MatchWords>(word, score >= RemoteConstants::wordMatchScore));
}

void BizLangChineseConfig::AddAzureWord(Words& words, const std::string& word, bool isMatch) const
{
    // Each character takes over the verdict on its word: a matched "你好" adds two matched pieces.
    for (char32_t character : ToCharacters(word))
        words.push_back(std::make_shared<MatchWords>(FromCharacter(character), isMatch));
}

std::string BizLangChineseConfig::GetMatchWord(const Words& resultMatchWords, const RecordCharacter& character) const
{
    if (QuillDebug::IsDebug())
        QuillDebug::Log(Format(
            "报空Log 添加 character:{0},    resultMatchWords:{1}", character.LangCharacter, ToJson(resultMatchWords)));
    constexpr const char* green = "#10BE60";
    std::string text;
    bool any = false;
    size_t next = 0; // among the results
    for (char32_t c : ToCharacters(character.LangCharacter)) {
        const std::string shown = FromCharacter(c);
        // A character above 0xFFFF does not fit the char16_t that the check takes, so it is
        // handled like a mark that nobody reads.
        const bool isRead = c < 0x10000 && !EscapeCheckXfMatchResult(char16_t(c));
        // What nobody reads takes the colour without a look at the results, and does not set any.
        bool isMatch = !isRead;
        if (const Shared<MatchWords> said = isRead ? Next(resultMatchWords, next, shown) : nullptr) {
            isMatch = said->IsMatch;
            any |= isMatch;
        }
        text += isMatch ? Marked(green, shown) : shown;
    }
    QuillDebug::Log("chNew=======" + text);
    // With 你 alone matched, "你好！" gets 你 and ！ in green. With nothing matched the plain text goes
    // back, or the marks alone would be green.
    return any ? text : character.LangCharacter;
}

}
