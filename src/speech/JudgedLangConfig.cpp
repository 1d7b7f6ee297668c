#include "speech/JudgedLangConfig.h"

#include "engine/core/Base64.h"
#include "engine/core/Json.h"
#include "foundation/DateTimeUtil.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "speech/XVoice.h"

#include <pugixml.hpp>

namespace QuillbayTemplate {

FIELDS(JudgedLangConfig, BizLangConfig)

static Shared<VoiceResultData> NewResult()
{
    const auto result = std::make_shared<VoiceResultData>();
    result->Ts = Utils::GetMillionSeconds();
    return result;
}

Shared<MatchWords> JudgedLangConfig::Next(const Words& results, size_t& next, const std::string& word)
{
    constexpr size_t parts = 4; // of a word, at most
    for (size_t i = next; i < std::min(next + parts, results.size()); ++i) {
        if (!EqualIgnoringCase(results[i]->Word, word))
            continue;
        next = i + 1;
        return results[i];
    }
    return nullptr;
}

std::optional<float> JudgedLangConfig::NumberOf(const Json& json, const char* key)
{
    const Json* member = FindMember(json, key);
    float number = 0;
    return member && !member->is_null() && ReadValue(*member, number) ? std::optional(number) : std::nullopt;
}

std::string JudgedLangConfig::Marked(const char* colour, const std::string& text)
{
    return Format("<color={0}>{1}</color>", colour, text);
}

static void LogWords(const List<Shared<MatchWords>>& words, const char* parser)
{
    if (!QuillDebug::IsDebug() && !RemoteConstants::logOnOff)
        return;
    const std::string list = ToJson(words);
    QuillDebug::Log("当前识别出的字(x表示未识别出): " + list);
    QuillDebug::LogNet(Format("当前识别出的字: {0} [{1}]", list, parser));
}

// ---- The web socket service: XML inside JSON

Shared<VoiceResultData> JudgedLangConfig::ParseXfResult(const std::string& resultData)
{
    const Shared<VoiceResultData> result = NewResult();
    const std::optional<Json> answer = ParseJson(resultData, "the speech service's answer");
    const Json* data = answer ? FindMember(*answer, "data") : nullptr;
    const std::string payload = data ? TextOf(*data, "data") : "";
    Bytes xml;
    if (payload.empty())
        return result;
    const bool isText = FromBase64(payload, xml);
    if (QuillDebug::IsDebug())
        QuillDebug::Log("Xunfei Voice Results: " + std::string(xml.begin(), xml.end()));
    pugi::xml_document document;
    if (!isText || !document.load_buffer_inplace(xml.data(), xml.size())) {
        QuillDebug::LogError("the speech service's result cannot be read");
        return result;
    }

    const auto isPaper = [](const pugi::xml_node& node) { return std::string_view(node.name()) == "rec_paper"; };
    for (const pugi::xml_node& reading : document.find_node(isPaper).children()) {
        if (result->OriginalStr.empty())
            result->OriginalStr = reading.attribute("content").value();
        const std::string score = reading.attribute("total_score").value();
        QuillDebug::Log("GetVoiceResult========" + score);
        if (ParseValue(score, result->TotalScore))
            break;
    }
    struct Walker : pugi::xml_tree_walker {
        const JudgedLangConfig& language;
        Words& words;
        Walker(const JudgedLangConfig& language, Words& words) : language(language), words(words) { }
        bool for_each(pugi::xml_node& node) override
        {
            if (std::string_view(node.name()) == "word")
                language.AddXfWord(words, node);
            return true;
        }
    } walker(*this, result->ResultMatchWords);
    document.traverse(walker);
    result->VoiceData = std::make_shared<VoiceData>(resultData, TextOf(*answer, "sid"));
    LogWords(result->ResultMatchWords, "ParseXunFeiResult");
    return result;
}

// ---- The host app's tool

Shared<VoiceResultData> JudgedLangConfig::ParseXsResult(const std::string& resultData)
{
    const Shared<VoiceResultData> result = NewResult();
    const std::optional<Json> answer = ParseJson(resultData, "the speech tool's answer");
    const Json* scores = answer ? FindMember(*answer, "result") : nullptr;
    if (!scores)
        return result;
    const Json* params = FindMember(*answer, "params");
    const Json* request = params ? FindMember(*params, "request") : nullptr;
    const bool hasSentences = request && TextOf(*request, "coreType") == SentencesType();
    result->TotalScore = NumberOf(*scores, "overall").value_or(0);
    result->OriginalStr = TextOf(*answer, "refText");
    result->VoiceData = std::make_shared<VoiceData>(resultData, TextOf(*answer, "sid"));
    QuillDebug::Log("totalScore====" + ToText(result->TotalScore));
    QuillDebug::Log("originalStr====" + result->OriginalStr);

    const Json* details = FindMember(*scores, "details");
    if (!details)
        return result;
    for (const Json& entry : *details) {
        if (!hasSentences) {
            AddXsWord(result->ResultMatchWords, entry, false);
        } else if (const Json* sentence = FindMember(entry, "snt_details")) {
            for (const Json& word : *sentence)
                AddXsWord(result->ResultMatchWords, word, true);
        }
    }
    if (QuillDebug::IsDebug())
        QuillDebug::Log("resultString====" + ToJson(result->ResultMatchWords));
    return result;
}

// ---- Azure

Shared<VoiceResultData> JudgedLangConfig::ParseAzureResult(const std::string& resultData)
{
    QuillDebug::Log("微软 返回报文 --  " + resultData);
    const Shared<VoiceResultData> result = NewResult();
    const Json answer = ParseJson(resultData, "the speech service's answer").value_or(Json());
    const Json* text = FindMember(answer, "voiceContent");
    result->OriginalStr = text ? TextOf(answer, "voiceContent") : "****";
    result->VoiceData = std::make_shared<VoiceData>(resultData, TextOf(answer, "sid"));

    const Json* candidates = FindMember(answer, "NBest");
    if (!candidates || TextOf(answer, "Id").empty()) {
        QuillDebug::Log("voiceResultData.OriginalStr===" + result->OriginalStr);
        result->TotalScore = XVoice::Instance().AudioErrorMessage().empty() ? 0 : -2;
        return result;
    }
    const auto assessment = [](const Json& of) {
        const Json* found = FindMember(of, "PronunciationAssessment");
        return found ? *found : Json();
    };
    for (const Json& candidate : *candidates) { // the last one counts
        const auto recognised = [&](const char* key) { return Replace(TextOf(candidate, key), " ", ""); };
        result->Lexical = recognised("Lexical");
        result->ITN = recognised("ITN");
        result->Display = recognised("Display");
        result->TotalScore = NumberOf(assessment(candidate), "PronScore").value_or(0);
        result->ResultMatchWords.clear();
        if (const Json* words = FindMember(candidate, "Words")) {
            for (const Json& word : *words)
                AddAzureWord(
                    result->ResultMatchWords, TextOf(word, "Word"), TextOf(assessment(word), "ErrorType") == "None");
        }
    }
    LogWords(result->ResultMatchWords, "ParseAzureResult");
    return result;
}

}
