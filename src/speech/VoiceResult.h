#pragma once
#include "engine/core/Fields.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate {

using namespace engine;

struct MatchWords : Record {
    HAS_FIELDS
    std::string Word;
    bool IsMatch = false; // the service found it read well

    MatchWords(std::string word = {}, bool isMatch = false) : Word(std::move(word)), IsMatch(isMatch) { }
};

// A service's raw answer.
struct VoiceData : Record {
    HAS_FIELDS
    std::string XmlStr;
    std::string Sid; // the service's own number of the evaluation

    VoiceData() = default;
    explicit VoiceData(std::string raw);
    VoiceData(std::string raw, std::string sid) : XmlStr(std::move(raw)), Sid(std::move(sid)) { }
};

// The web socket service's message; the data are XML in Base64.
struct XFResultData : Record {
    HAS_FIELDS
    std::string data;
    int status = 0; // 2 with the last one
};
struct XFResult : Record {
    HAS_FIELDS
    int code = 0; // 0: it worked
    std::string message, sid;
    XFResultData data;
};

// What a speech service says about one attempt.
struct VoiceResultData : Record {
    HAS_FIELDS
    std::string OriginalStr; // the text to read, as the service reports it
    float TotalScore = -1; // -1: no result; -2: the recording failed
    float AccuracyScore = 0, EmotionScore = 0, FluencyScore = 0, IntegrityScore = 0, PhoneScore = 0, ToneScore = 0;
    std::string Lexical, ITN, Display;
    int64_t Ts = 0; // milliseconds since 1970
    List<Shared<MatchWords>> ResultMatchWords;
    Shared<QuillbayTemplate::VoiceData> VoiceData;

    explicit VoiceResultData(float totalScore = -1) : TotalScore(totalScore) { }
};

// The pronunciations given for a word, by its place among the words.
class Phonetic {
public:
    Phonetic& AddPhonetic(const std::string& str, int wordIndex);
    bool IsDigit() const { return type == QuillbayConstant::PhoneticType::Digit; }
    const Map<int, std::string>& DicPhonetic() const { return texts; }

private:
    QuillbayConstant::PhoneticType type = QuillbayConstant::PhoneticType::Word; // digits once, digits always
    Map<int, std::string> texts;
};

// The text of a question, as each speech service wants it.
struct RecordCharacter {
    std::string OriginalCharacter;
    std::string LangCharacter; // as it is shown and compared
    QuillbayConstant::ReadTypes XfReadType {};
    std::string XsReadType;
    Map<std::string, Phonetic> Phonetics;
    List<std::string> Words;
    std::string XfPhoneticCharacter, XsPhoneticCharacter; // what is sent
    std::string XfReadCharacter, XsReadCharacter; // what is to be read, in plain form
};

}
