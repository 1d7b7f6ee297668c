/*
 * Declares the names of the host tool's tests and the class that chooses among them for Chinese.
 * Its public functions prepare a text and colour the judged one; the private ones are steps that
 * the base class reaches through its virtual functions.
 */
#pragma once
#include "speech/JudgedLangConfig.h"

namespace QuillbayTemplate {

// The host tool's kinds of test.
namespace XsCnContentType {
inline constexpr const char* Type_Word = "cn.word.score";
inline constexpr const char* Type_Sent = "cn.sent.score";
inline constexpr const char* Type_Pred = "cn.pred.score";
inline constexpr const char* Type_Raw = "cn.raw.score";
}

// Chinese is read and judged character by character.
class BizLangChineseConfig final : public JudgedLangConfig {
    HAS_FIELDS
public:
    // XfConfig is empty until this runs; BizLangConfig::Instance calls it once the object is made.
    void Init() override { XfConfig = { .IseUnite = "0", .Ent = "cn_vip" }; }
    RecordCharacter ParseReadCharacter(
        const DataSimple& data, const std::string& msg, QuillbayConstant::ContentType ct) override;
    QuillbayConstant::ReadTypes GetXfReadTypes(QuillbayConstant::ContentType ct) const override;
    std::string GetXsReadTypes(QuillbayConstant::ContentType ct) const override;
    std::string GetXfReadCharacter(const std::string& ch, int ct) const override;
    std::string GetLangCharacter(const std::string& ch) const override;
    bool EscapeCheckXfMatchResult(char16_t ch) const override;
    std::string GetMatchWord(
        const List<Shared<MatchWords>>& resultMatchWords, const RecordCharacter& character) const override;

private:
    // The three Add functions append to words and leave what is already there.
    void AddXfWord(Words& words, const pugi::xml_node& entry) const override;
    void AddXsWord(Words& words, const Json& entry, bool isInSentence) const override;
    void AddAzureWord(Words& words, const std::string& word, bool isMatch) const override;
    // GetXsReadTypes gives only Type_Word or Type_Sent; Type_Pred comes in here.
    const char* SentencesType() const override { return XsCnContentType::Type_Pred; }
};

}
