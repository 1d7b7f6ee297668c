#pragma once
#include "engine/core/Object.h"
#include "speech/VoiceResult.h"

namespace QuillbayTemplate {

struct DataSimple;

struct XunFeiConfig {
    std::string IseUnite, Ent; // of the web-socket service's frames
};

// How the texts of a language are prepared for the speech services, and how their answers become scores. A language
// registers its class beside its code, under the name that the lesson's language asks for.
class BizLangConfig : public Object {
    HAS_FIELDS
public:
    static BizLangConfig& Instance(); // for the lesson's language, chosen on first use
    static void Clear(); // the next lesson chooses again

    std::optional<XunFeiConfig> XfConfig;

    virtual void Init() { }
    virtual RecordCharacter ParseReadCharacter(const DataSimple&, const std::string&, QuillbayConstant::ContentType)
    {
        return {};
    }
    virtual QuillbayConstant::ReadTypes GetXfReadTypes(QuillbayConstant::ContentType) const
    {
        return QuillbayConstant::ReadTypes::read_sentence;
    }
    virtual std::string GetXsReadTypes(QuillbayConstant::ContentType) const { return {}; }
    virtual std::string GetXfLangCharacter(const std::string& ch, int) const { return ch; }
    virtual std::string GetXsLangCharacter(const std::string& ch, int) const { return ch; }
    virtual std::string GetXfReadCharacter(const std::string& ch, int) const { return ch; }
    virtual std::string GetXsReadCharacter(const std::string& ch, int) const { return ch; }
    virtual std::string GetLangCharacter(const std::string& ch) const { return ch; }
    virtual Shared<VoiceResultData> ParseXfResult(const std::string&) { return nullptr; }
    virtual Shared<VoiceResultData> ParseXsResult(const std::string&) { return nullptr; }
    virtual Shared<VoiceResultData> ParseAzureResult(const std::string&) { return nullptr; }
    virtual bool EscapeCheckXfMatchResult(char16_t) const { return false; }
    virtual std::string GetMatchWord(const List<Shared<MatchWords>>&, const RecordCharacter&) const { return {}; }
};

}
