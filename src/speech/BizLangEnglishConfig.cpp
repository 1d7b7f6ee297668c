/*
 * Prepares English text that may carry pronunciations in brackets, as in "read[red]", and turns
 * the services' answers into judged words. ParseReadCharacter has ParseWordAndPhonetic split the
 * text into tokens and pronunciations, and builds each service's form from both: MakeUpXfCharacter
 * lists the pronunciations in sections after the text, MakeUpXsCharacter sets them right behind
 * the word. The tokens stay in the RecordCharacter, where GetMatchWord later compares them with
 * the results and colours them.
 */
#include "speech/BizLangEnglishConfig.h"

#include "engine/core/Json.h"
#include "engine/core/Pattern.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"

#include <pugixml.hpp>

namespace QuillbayTemplate {

FIELDS(BizLangEnglishConfig, JudgedLangConfig)
FIELDS(BizLangAzureEnglishConfig, BizLangEnglishConfig)

using QuillbayConstant::ReadTypes;

ReadTypes BizLangEnglishConfig::GetXfReadTypes(ContentType ct) const
{
    return ct == ContentType::HIGHFREQUENCY || ct == ContentType::VOCABULARY ? ReadTypes::read_word
        : ct == ContentType::ARTICLE                                         ? ReadTypes::read_chapter
                                                                             : ReadTypes::read_sentence;
}
std::string BizLangEnglishConfig::GetXsReadTypes(ContentType ct) const
{
    return ct == ContentType::HIGHFREQUENCY || ct == ContentType::VOCABULARY ? XsEnContentType::Type_Word
        : ct == ContentType::ARTICLE                                         ? XsEnContentType::Type_Pred
                                                                             : XsEnContentType::Type_Sent;
}

// ---- The question's text

static bool IsWordSeparator(char16_t c) { return c == ' ' || c == '\n'; }
// The apostrophe is left out so that "don't" stays one token, and the brackets so that
// ParseWordAndPhonetic can look for them inside a token.
static bool IsValidPunctuation(char16_t c) { return c != '\'' && c != '[' && c != ']' && IsPunctuation(c); }
static bool StandsAlone(char16_t c) { return IsWordSeparator(c) || IsValidPunctuation(c); }
static char16_t FirstOf(const std::string& token) { return token.empty() ? u'\0' : UnitAt(token, 0); }

void BizLangEnglishConfig::ParseWordAndPhonetic(
    const std::string& originStr, List<std::string>& words, Phonetics& phonetics)
{
    const std::u16string text = ToUnits(originStr);
    const auto part
        = [&](size_t from, size_t to) { return FromUnits(std::u16string_view(text).substr(from, to - from)); };
    bool isAfterBracket = false; // what is glued to it belongs to no word
    for (size_t at = 0; at < text.size();) {
        if (StandsAlone(text[at])) {
            words.push_back(part(at, at + 1));
            isAfterBracket = false;
            ++at;
            continue;
        }
        const size_t start = at;
        size_t end = text.npos; // of the bracket; one that stays open is a letter like others
        while (at < text.size() && !StandsAlone(text[at])) {
            if (text[at] == '[' && (end = text.find(u']', at)) != text.npos)
                break;
            ++at;
        }
        // In "read[red]s" the "s" is dropped. A bracket with no word before it is dropped too but
        // does not set isAfterBracket, so "[x]ok" still gives "ok".
        const bool isWord = at > start && !isAfterBracket;
        if (isWord)
            words.push_back(part(start, at));
        // Without a bracket, at already stands on a separator, a mark or the end.
        if (end == text.npos)
            continue;
        // The place is the index in words, by which MakeUpXsCharacter finds the pronunciation
        // again.
        if (isWord)
            phonetics[words.back()].AddPhonetic(part(at + 1, end), int(words.size()) - 1);
        isAfterBracket |= isWord;
        at = end + 1;
    }
}

std::string BizLangEnglishConfig::JoinWordsToSentence(const List<std::string>& chs, bool isReplacePunctuation)
{
    static const List<std::string> UnNormalPunctuation { "@", "#", "$", "%", "&", "*", "{", "}", "\"", "（", "）", "(",
        ")" };
    std::string sentence;
    bool isAfterMark = false;
    for (const std::string& token : chs) {
        const bool isMark = IsPunctuation(FirstOf(token));
        // With isReplacePunctuation, a mark goes if it follows another or is in the list: "Wow!!
        // (ok)" becomes "Wow! ok".
        if (!isReplacePunctuation || !isMark || (!isAfterMark && !UnNormalPunctuation.Contains(token)))
            sentence += token;
        // A mark that was dropped counts as well, so the one after it goes too.
        isAfterMark = isMark;
    }
    return sentence;
}

std::string BizLangEnglishConfig::GetXfReadCharacter(const std::string& ch, int ct) const
{
    const auto type = ContentType(ct);
    const bool isContent
        = type == ContentType::PHONICS || type == ContentType::ARTICLE || type == ContentType::ESENTENCE;
    return (isContent ? "[content]\r\n" : "[word]\r\n") + ch;
}

std::string BizLangEnglishConfig::MakeUpXfCharacter(
    const List<std::string>& words, const Phonetics& phonetics, ContentType ct) const
{
    std::string vocabulary, numbers;
    // Each word gets one line with all its pronunciations: "read" with "red" and "ri:d" gives
    // "read/red | ri:d/". The line break comes first, so it also ends the section's heading.
    for (const auto& [word, phonetic] : phonetics) {
        std::vector<std::string> pronunciations;
        for (const auto& [place, text] : phonetic.DicPhonetic())
            pronunciations.push_back(text);
        (phonetic.IsDigit() ? numbers : vocabulary) += Format("\r\n{0}/{1}/", word, Join(pronunciations, " | "));
    }
    std::string text = GetXfReadCharacter(JoinWordsToSentence(words, true), int(ct));
    // A section without entries gets no heading.
    if (!vocabulary.empty())
        text += "\r\n[vocabulary]" + vocabulary;
    if (!numbers.empty())
        text += "\r\n[number_replace]" + numbers;
    return text;
}

std::string BizLangEnglishConfig::MakeUpXsCharacter(const List<std::string>& words, const Phonetics& phonetics)
{
    std::string text;
    for (size_t i = 0; i < words.size(); ++i) {
        text += words[i];
        const Phonetic* phonetic = phonetics.Find(words[i]);
        // A word can occur more than once, so its place decides: "read[red] read" becomes
        // "read(z:red) read".
        if (const std::string* here = phonetic ? phonetic->DicPhonetic().Find(int(i)) : nullptr)
            text += Format("(z:{0})", *here);
    }
    return text;
}

RecordCharacter BizLangEnglishConfig::ParseReadCharacter(const DataSimple&, const std::string& msg, ContentType ct)
{
    RecordCharacter character;
    if (msg.empty())
        return character;
    character.OriginalCharacter = msg;
    character.XfReadType = GetXfReadTypes(ct);
    character.XsReadType = GetXsReadTypes(ct);
    // All the forms below are built from these two, so the split comes first.
    ParseWordAndPhonetic(msg, character.Words, character.Phonetics);
    // Keeps all marks, as this is the text to show; XfReadCharacter below loses the doubled and
    // listed ones.
    character.LangCharacter = JoinWordsToSentence(character.Words, false);
    character.XfPhoneticCharacter = MakeUpXfCharacter(character.Words, character.Phonetics, ct);
    character.XsPhoneticCharacter = MakeUpXsCharacter(character.Words, character.Phonetics);
    character.XfReadCharacter = JoinWordsToSentence(character.Words, true);
    character.XsReadCharacter = character.XsPhoneticCharacter;
    QuillDebug::Log("readCh=" + character.XfReadCharacter + " XsReadCharacter=" + character.XsReadCharacter);
    return character;
}

RecordCharacter BizLangAzureEnglishConfig::ParseReadCharacter(
    const DataSimple& data, const std::string& msg, ContentType ct)
{
    RecordCharacter character = BizLangEnglishConfig::ParseReadCharacter(data, msg, ct);
    // Replaces the form with headings and sections by the text as it came, brackets included.
    character.XfPhoneticCharacter = msg;
    return character;
}

// ---- Results

Shared<VoiceResultData> BizLangEnglishConfig::ParseXfResult(const std::string& resultData)
{
    QuillDebug::Log("讯飞英文 返回报文 --  " + resultData);
    return JudgedLangConfig::ParseXfResult(resultData);
}

void BizLangEnglishConfig::AddXfWord(Words& words, const pugi::xml_node& entry) const
{
    const std::string word = entry.attribute("content").value();
    double score = 0;
    // An entry whose total_score is no number is left out as well, whereas AddXsWord adds a word
    // without a score and counts it as 0.
    if (word != "sil" && ParseNumber(entry.attribute("total_score").value(), score)) // a silence is no word
        words.push_back(std::make_shared<MatchWords>(word, score >= RemoteConstants::wordMatchScore));
}

void BizLangEnglishConfig::AddXsWord(Words& words, const Json& entry, bool) const
{
    const float score = NumberOf(entry, "score").value_or(0);
    words.push_back(std::make_shared<MatchWords>(TextOf(entry, "char"), score >= RemoteConstants::wordMatchScore));
}

void BizLangEnglishConfig::AddAzureWord(Words& words, const std::string& word, bool isMatch) const
{
    words.push_back(std::make_shared<MatchWords>(word, isMatch));
}

bool BizLangEnglishConfig::EscapeCheckXfMatchResult(char16_t ch) const
{
    return IsWordSeparator(ch) || IsPunctuation(ch);
}

std::string BizLangEnglishConfig::GetMatchWord(const Words& resultMatchWords, const RecordCharacter& character) const
{
    constexpr const char* green = "#76CACA";
    std::string text;
    bool any = false;
    size_t next = 0; // among the results
    for (const std::string& token : character.Words) {
        const char16_t first = FirstOf(token);
        bool isMatch = false;
        QuillDebug::Log("originalCh======" + token);
        // Separators and marks are not looked up, so they use up no result.
        if (EscapeCheckXfMatchResult(first)) {
            QuillDebug::Log("EscapeCheckXfMatchResult ====");
            // A mark is coloured like a matched word, a separator stays plain, and neither sets
            // any.
            isMatch = !IsWordSeparator(first);
        } else {
            QuillDebug::Log(Format("resultArr.Count======{0}    index===={1}", resultMatchWords.size(), next));
            const Shared<MatchWords> said = Next(resultMatchWords, next, token);
            QuillDebug::Log(said ? "hasMatchWord ====" + said->Word : "no hasMatchWord ====");
            // A word for which no result is found counts as not matched.
            isMatch = said && said->IsMatch;
            any |= isMatch;
        }
        text += isMatch ? Marked(green, token) : token;
    }
    QuillDebug::Log("chNew===" + text);
    // With no word matched, the plain text goes back, since text would still have its marks in
    // green.
    return any ? text : character.LangCharacter;
}

}
