#pragma once
#include "speech/BizLangConfig.h"

namespace pugi {
class xml_node;
}

namespace QuillbayTemplate {

// A language that the speech services judge. Their answers have one form for all, but for the words in them.
class JudgedLangConfig : public BizLangConfig {
    HAS_FIELDS
public:
    // Always a record. It has no VoiceData when the answer holds no result.
    Shared<VoiceResultData> ParseXfResult(const std::string& resultData) override;
    Shared<VoiceResultData> ParseXsResult(const std::string& resultData) override;
    Shared<VoiceResultData> ParseAzureResult(const std::string& resultData) override;

protected:
    using Words = List<Shared<MatchWords>>;

    // What one entry adds to the words.
    virtual void AddXfWord(Words& words, const pugi::xml_node& entry) const = 0;
    virtual void AddXsWord(Words& words, const Json& entry, bool isInSentence) const = 0;
    virtual void AddAzureWord(Words& words, const std::string& word, bool isMatch) const = 0;
    virtual const char* SentencesType() const = 0; // the kind of test whose entries are sentences

    // What was said of the next word. Services write some words otherwise, in one part or in several: then it is none.
    static Shared<MatchWords> Next(const Words& results, size_t& next, const std::string& word);
    static std::optional<float> NumberOf(const Json& json, const char* key);
    static std::string Marked(const char* colour, const std::string& text);
};

}
