#pragma once
#include "speech/JudgedLangConfig.h"

namespace QuillbayTemplate {

// The host tool's kinds of test.
namespace XsEnContentType {
inline constexpr const char* Type_Kid_Word = "en.word_kid.score";
inline constexpr const char* Type_Kid_Sent = "en.sent_kid.score";
inline constexpr const char* Type_Word = "en.word.score";
inline constexpr const char* Type_Sent = "en.sent.score";
inline constexpr const char* Type_Nsp = "en.nsp.score";
inline constexpr const char* Type_Pred = "en.pred.score";
}

// English is judged word by word. A question's text may say how a word is pronounced, in brackets right behind it:
// "I can read[ri:d] it."
class BizLangEnglishConfig : public JudgedLangConfig {
    HAS_FIELDS
public:
    using ContentType = QuillbayConstant::ContentType;
    using Phonetics = Map<std::string, Phonetic>;

    void Init() override { XfConfig = { .IseUnite = "1", .Ent = "en_vip" }; }
    RecordCharacter ParseReadCharacter(const DataSimple& data, const std::string& msg, ContentType ct) override;
    QuillbayConstant::ReadTypes GetXfReadTypes(ContentType ct) const override;
    std::string GetXsReadTypes(ContentType ct) const override;
    std::string GetXfReadCharacter(const std::string& ch, int ct) const override;
    Shared<VoiceResultData> ParseXfResult(const std::string& resultData) override;
    bool EscapeCheckXfMatchResult(char16_t ch) const override;
    std::string GetMatchWord(
        const List<Shared<MatchWords>>& resultMatchWords, const RecordCharacter& character) const override;

    // Words, marks and spaces, one by one.
    static void ParseWordAndPhonetic(const std::string& originStr, List<std::string>& words, Phonetics& phonetics);
    // Replacing leaves out unusual marks, and all but the first of several in a row.
    static std::string JoinWordsToSentence(const List<std::string>& chs, bool isReplacePunctuation);
    std::string MakeUpXfCharacter(const List<std::string>& words, const Phonetics& phonetics, ContentType ct) const;
    static std::string MakeUpXsCharacter(const List<std::string>& words, const Phonetics& phonetics);

private:
    void AddXfWord(Words& words, const pugi::xml_node& entry) const override;
    void AddXsWord(Words& words, const Json& entry, bool isInSentence) const override;
    void AddAzureWord(Words& words, const std::string& word, bool isMatch) const override;
    const char* SentencesType() const override { return XsEnContentType::Type_Pred; }
};

// For another service, which takes the text as it is.
class BizLangAzureEnglishConfig final : public BizLangEnglishConfig {
    HAS_FIELDS
public:
    void Init() override { }
    RecordCharacter ParseReadCharacter(const DataSimple& data, const std::string& msg, ContentType ct) override;
    std::string GetXfReadCharacter(const std::string& ch, int) const override { return ch; }
    Shared<VoiceResultData> ParseXfResult(const std::string& resultData) override
    {
        return JudgedLangConfig::ParseXfResult(resultData);
    }
};

}
