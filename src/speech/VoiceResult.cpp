#include "speech/VoiceResult.h"

#include "engine/core/Json.h"

namespace QuillbayTemplate {

FIELDS(MatchWords, Record, Word, IsMatch)
FIELDS(VoiceData, Record, XmlStr, Sid)
FIELDS(XFResultData, Record, data, status)
FIELDS(XFResult, Record, code, message, sid, data)
FIELDS(VoiceResultData, Record, OriginalStr, TotalScore, AccuracyScore, EmotionScore, FluencyScore, IntegrityScore,
    PhoneScore, ToneScore, Lexical, ITN, Display, Ts, ResultMatchWords, VoiceData)

VoiceData::VoiceData(std::string raw) : XmlStr(std::move(raw))
{
    if (const std::optional<Json> json = ParseJson(XmlStr, "speech result"))
        Sid = TextOf(*json, "sid");
}

Phonetic& Phonetic::AddPhonetic(const std::string& str, int wordIndex)
{
    texts[wordIndex] = str;
    if (!str.empty() && str[0] >= '0' && str[0] <= '9')
        type = QuillbayConstant::PhoneticType::Digit;
    return *this;
}

}
