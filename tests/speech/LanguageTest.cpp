#include "Harness.h"

#include "data/DataSimple.h"
#include "engine/core/Base64.h"
#include "launch/LessonData.h"
#include "speech/BizLangChineseConfig.h"
#include "speech/BizLangEnglishConfig.h"

namespace QuillbayTemplate {
namespace {

using QuillbayConstant::ContentType;

class LanguageTest : public PlayerTest {
protected:
    // A message of the web socket service.
    static std::string Message(const std::string& words)
    {
        const std::string xml = "<x><read><rec_paper><a content='text'/><b content='other' total_score='70.5'>" + words
            + "</b><c total_score='1'/></rec_paper></read></x>";
        return Format(R"({"sid":"s1","data":{"status":2,"data":"{0}"}})", ToBase64({ xml.begin(), xml.end() }));
    }
    static std::string Print(const VoiceResultData& result)
    {
        std::string words = Format("{0} {1}:", result.OriginalStr, result.TotalScore);
        for (const Shared<MatchWords>& word : result.ResultMatchWords)
            words += (word->IsMatch ? " +" : " -") + word->Word;
        return words;
    }

    Own<BizLangChineseConfig> chinese = Make<BizLangChineseConfig>();
    Own<BizLangEnglishConfig> english = Make<BizLangEnglishConfig>();
};

TEST_F(LanguageTest, EnglishTextsArePrepared)
{
    const struct {
        const char *text, *tokens, *shown, *web, *tool;
        ContentType type = ContentType::SENTENCE;
    } cases[] = {
        { "Hello, world!", "Hello|,| |world|!", "Hello, world!", "[word]\r\nHello, world!", "Hello, world!" },
        { "(Hi) there", "(|Hi|)| |there", "(Hi) there", "[content]\r\nHi there", "(Hi) there", ContentType::PHONICS },
        { "Wow!! I don't", "Wow|!|!| |I| |don't", "Wow!! I don't", "[word]\r\nWow! I don't", "Wow!! I don't" },
        { "I like tomato[təˈmɑːtəʊ].", "I| |like| |tomato|.", "I like tomato.",
            "[word]\r\nI like tomato.\r\n[vocabulary]\r\ntomato/təˈmɑːtəʊ/", "I like tomato(z:təˈmɑːtəʊ)." },
        { "I read[ri:d, now] it, read[red]x 5[7]", "I| |read| |it|,| |read| |5", "I read it, read 5",
            "[word]\r\nI read it, read 5\r\n[vocabulary]\r\nread/ri:d, now | red/\r\n[number_replace]\r\n5/7/",
            "I read(z:ri:d, now) it, read(z:red) 5(z:7)" },
        { "[a]b c[d", "b| |c[d", "b c[d", "[word]\r\nb c[d", "b c[d" },
    };
    for (const auto& expected : cases) {
        const RecordCharacter text = english->ParseReadCharacter({}, expected.text, expected.type);
        EXPECT_EQ(Join(text.Words, "|"), expected.tokens);
        EXPECT_EQ(text.LangCharacter, expected.shown);
        EXPECT_EQ(text.XfPhoneticCharacter, expected.web);
        EXPECT_EQ(text.XsPhoneticCharacter, expected.tool);
    }
    EXPECT_EQ(english->ParseReadCharacter({}, "", ContentType::WORD).XfPhoneticCharacter, "");
}

TEST_F(LanguageTest, ChineseTextsMayStandInTheOptions)
{
    DataSimple question;
    for (const char* option : { "cat", "猫!" })
        question.OptionDataList.push_back(std::make_shared<OptionData>(option, "", "", false, "", 0));
    RecordCharacter text = chinese->ParseReadCharacter(question, "māo", ContentType::WORD);
    EXPECT_EQ(text.LangCharacter + text.XfPhoneticCharacter + text.XfReadCharacter, "māo猫!猫");
    EXPECT_EQ(ToText(text.XfReadType) + text.XsReadType, "read_syllablecn.word.score");
    text = chinese->ParseReadCharacter(question, "你好!", ContentType::SENTENCE);
    EXPECT_EQ(text.XfPhoneticCharacter + text.XsReadCharacter, "你好!你好");
}

TEST_F(LanguageTest, ResultsAreRead)
{
    const auto syllable = [](const char* word, const char* phones) {
        return Format("<word content='{0}'><syll content='fil' rec_node_type='fil'><p perr_msg='0'/></syll>"
                      "<syll content='{0}' rec_node_type='paper'>{1}</syll></word>",
            word, phones);
    };
    const std::string spoken = Message(syllable("你", "<p perr_msg='1'/><p perr_msg='0'/>")
        + syllable("好", "<p perr_msg='16'/>") + syllable("吗", "<p/>"));
    const Shared<VoiceResultData> read = chinese->ParseXfResult(spoken);
    EXPECT_EQ(Print(*read), "text 70.5: +你 -好 -吗");
    EXPECT_EQ(read->VoiceData->Sid, "s1");
    EXPECT_EQ(Print(*english->ParseXfResult(
                  Message("<word content='sil' total_score='9'/><word content='it'/>"
                          "<word content='a' total_score='30'/><word content='b' total_score='29.9'/>"))),
        "text 70.5: +a -b");

    for (const char* nothing : { "", "no JSON", "[]", "7", R"({"data":null})", R"({"data":{"data":""}})",
             R"({"data":{"data":"*"}})", R"({"data":{"data":"PHg="}})" }) {
        for (JudgedLangConfig* language : { (JudgedLangConfig*)chinese.Get(), (JudgedLangConfig*)english.Get() }) {
            const Shared<VoiceResultData> result = language->ParseXfResult(nothing);
            EXPECT_TRUE(Print(*result) == " -1:" && !result->VoiceData) << nothing;
            EXPECT_EQ(language->ParseXsResult(nothing)->TotalScore, -1);
        }
    }
    while (Logged("the speech")) { }

    EXPECT_EQ(Print(*chinese->ParseXsResult(R"({"refText":"你，好","result":{"overall":"66","details":[
        {"overall":1,"score":30,"chn_char":"\\u4f60"},{"score":90,"chn_char":"，"},{"score":90,"chn_char":"好。"}]}})")),
        "你，好 66: +你 -好");
    EXPECT_EQ(Print(*english->ParseXsResult(R"({"refText":"a b","params":{"request":{"coreType":"en.pred.score"}},
        "result":{"details":[{"snt_details":[{"char":"a","score":31}]},{},{"snt_details":[{"char":"b"}]}]}})")),
        "a b 0: +a -b");

    const char* azure = R"({"Id":"1","voiceContent":"v","NBest":[{"PronunciationAssessment":{"PronScore":50},"Words":[
        {"Word":"你好","PronunciationAssessment":{"ErrorType":"None"}},{"Word":"吗"}]}]})";
    EXPECT_EQ(Print(*chinese->ParseAzureResult(azure)), "v 50: +你 +好 -吗");
    EXPECT_EQ(Print(*english->ParseAzureResult(azure)), "v 50: +你好 -吗");
    EXPECT_EQ(Print(*english->ParseAzureResult("nothing")), "**** -2:") << "no recording either";
    EXPECT_TRUE(Logged("the speech service's answer"));
}

TEST_F(LanguageTest, WellReadWordsAreMarked)
{
    const auto results = [](std::initializer_list<std::pair<const char*, bool>> words) {
        List<Shared<MatchWords>> list;
        for (const auto& [word, isMatch] : words)
            list.push_back(std::make_shared<MatchWords>(word, isMatch));
        return list;
    };
    RecordCharacter text = chinese->ParseReadCharacter({}, "你好!吗😀", ContentType::SENTENCE);
    EXPECT_EQ(chinese->GetMatchWord(results({ { "你", true }, { "好", false } }), text),
        "<color=#10BE60>你</color>好<color=#10BE60>!</color>吗<color=#10BE60>😀</color>");
    EXPECT_EQ(chinese->GetMatchWord(results({ { "你", false } }), text), "你好!吗😀");

    text = english->ParseReadCharacter({}, "Hello, world!", ContentType::SENTENCE);
    EXPECT_EQ(english->GetMatchWord(results({ { "hello", true }, { "world", false } }), text),
        "<color=#76CACA>Hello</color><color=#76CACA>,</color> world<color=#76CACA>!</color>");
    EXPECT_EQ(english->GetMatchWord(results({ { "world", true } }), text),
        "Hello<color=#76CACA>,</color> <color=#76CACA>world</color><color=#76CACA>!</color>");
    EXPECT_EQ(english->GetMatchWord({}, text), "Hello, world!");
}

}
}
