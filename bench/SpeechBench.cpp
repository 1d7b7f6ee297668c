#include "Ratio.h"

#include "data/DataSimple.h"
#include "engine/core/Base64.h"
#include "engine/core/Json.h"
#include "launch/LessonData.h"
#include "speech/BizLangChineseConfig.h"
#include "speech/BizLangEnglishConfig.h"

#include <pugixml.hpp>

namespace QuillbayTemplate {
namespace {

// What a speech service says about sixty words, phone by phone.
std::string Xml(bool isChinese)
{
    std::string words;
    for (int i = 0; i < 60; ++i) {
        const std::string content = isChinese ? FromCharacter(char32_t(0x4E00 + i)) : Format("word{0}", i);
        words += Format(
            R"(<word beg_pos="{0}" content="{1}" end_pos="{2}" symbol="ni3" time_len="17" total_score="{3}">)", i * 20,
            content, i * 20 + 17, 40 + i);
        for (const char* phone : { "n", "i" })
            words += Format(
                R"(<syll beg_pos="{0}" content="{1}" dp_message="0" end_pos="{2}" rec_node_type="paper" symbol="ni3">)"
                R"(<phone beg_pos="{0}" content="{3}" dp_message="0" end_pos="{2}" perr_msg="0" rec_node_type="paper"/></syll>)",
                i * 20, content, i * 20 + 9, phone);
        words += "</word>";
    }
    return Format(
        R"(<?xml version="1.0" encoding="UTF-8"?><xml_result><read_sentence><rec_paper>)"
        R"(<read_sentence content="text" total_score="80">{0}</read_sentence></rec_paper></read_sentence></xml_result>)",
        words);
}

// From the message to the marked text, against what the libraries need to parse it once.
template<class Language>
void Measure(benchmark::State& state, bool isChinese)
{
    LessonData::instance().AppParams.envType = EnvType::Release; // without a log
    const std::string xml = Xml(isChinese);
    const std::string message
        = Format(R"({"code":0,"sid":"s","data":{"status":2,"data":"{0}"}})", ToBase64({ xml.begin(), xml.end() }));
    const Own<Language> language = Make<Language>();
    std::string text;
    for (int i = 0; i < 60; ++i)
        text += isChinese ? FromCharacter(char32_t(0x4E00 + i)) : Format("word{0} ", i);
    const RecordCharacter character = language->ParseReadCharacter({}, text, QuillbayConstant::ContentType::SENTENCE);
    constexpr int times = 50;
    const double ratio = Ratio(
        [&] {
            for (int i = 0; i < times; ++i) {
                const std::string marked
                    = language->GetMatchWord(language->ParseXfResult(message)->ResultMatchWords, character);
                if (marked.size() <= text.size())
                    state.SkipWithError("nothing is marked");
            }
        },
        [&] {
            for (int i = 0; i < times; ++i) {
                benchmark::DoNotOptimize(Json::parse(message));
                pugi::xml_document document;
                benchmark::DoNotOptimize(document.load_buffer(xml.data(), xml.size()));
            }
        });
    Report(state, ratio, 3);
}

void ChineseSpeechResult(benchmark::State& state) { Measure<BizLangChineseConfig>(state, true); }
BENCHMARK_FIGURE(ChineseSpeechResult);

void EnglishSpeechResult(benchmark::State& state) { Measure<BizLangEnglishConfig>(state, false); }
BENCHMARK_FIGURE(EnglishSpeechResult);

}
}
