#include "Harness.h"

#include "engine/storage/Archive.h"
#include "foundation/utils/DateTimeUtil.h"
#include "foundation/utils/ExpandClass.h"
#include "foundation/utils/FileTools.h"
#include "foundation/utils/SecurityUtil.h"

namespace QuillbayTemplate {
namespace {

class ToolsTest : public PlayerTest { };

TEST_F(ToolsTest, EveryLabelHasItsTextInBothLanguages)
{
    EXPECT_EQ(label(LMap::START_BUTTON), "");
    for (const LessonData::Language language : { LessonData::Language::English, LessonData::Language::Chinese }) {
        LessonData::instance().BusinessLanguage = language;
        LangManager::instance().LoadLangConfig();
        for (const auto& [name, key] : NamesOf(LMap()).All())
            EXPECT_NE(label(LMap(key)), "") << name;
    }
    WriteFile("Lang/lang_cn.json", "");
    LangManager::instance().LoadLangConfig();
    EXPECT_TRUE(Logged("读取语言配置失败！"));
    EXPECT_EQ(label(LMap::START_BUTTON), "开始");
}

TEST_F(ToolsTest, AFolderBecomesAnArchiveOfRelativeNames)
{
    for (const char* name : { "in/a.txt", "in/one/a.txt", "in/two/a.txt", "in/two/a.txt.meta" })
        WriteFile(name, name);
    const std::string archive = Folder() / "out.zip";
    ASSERT_TRUE(ZipUtils::CreateZipFromFolder(Folder() / "in", archive));
    const ArchiveReader reader(archive);
    EXPECT_EQ(reader.Entries().size(), 3u);
    EXPECT_TRUE(reader.Find("a.txt") && reader.Find("one/a.txt") && reader.Find("two/a.txt"));
}

TEST_F(ToolsTest, TextsOfOtherProgramsAreDecrypted)
{
    EXPECT_EQ(SecurityUtil::SyncTSDecrypt("U2FsdGVkX1/nSJxJNUYlEDnxhvhMEo+U9gtswUirg7g=", "secret"), "你好，Panda");
    EXPECT_THROW(SecurityUtil::SyncTSDecrypt("U2FsdGVkX18=", "secret"), std::exception);
    SecurityUtil::ivString = "0123456789abcdef";
    const std::string crypted = SecurityUtil::Encrypt("我是熊猫", "a key of 16 char");
    EXPECT_EQ(SecurityUtil::Decrypt(crypted, "a key of 16 char"), "我是熊猫");
    EXPECT_THROW(SecurityUtil::Decrypt(crypted, "another16charkey"), std::exception);
}

TEST_F(ToolsTest, DatesFollowTheCalendar)
{
    using namespace std::chrono;
    using namespace DateTimeUtil;
    const auto at = [](year_month_day day, minutes time) { return DateTime(local_days(day)) + time; };
    const DateTime february = at(2024y / 2 / 10, 90min);
    EXPECT_EQ(SetDay(february, 31), at(2024y / 2 / 29, 90min));
    EXPECT_EQ(SetDay(february, 0), at(2024y / 1 / 31, 90min));
    EXPECT_EQ(CalcDiffDay(at(2024y / 3 / 1, 1439min), at(2024y / 3 / 2, 1min)), 1);
    EXPECT_EQ(CalcDiffMonth(at(2023y / 12 / 31, 0min), at(2024y / 1 / 1, 0min)), 1);

    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
    tzset();
    const int64_t july = 1720000000123; // 2024-07-03 09:46:40 UTC
    EXPECT_EQ(GetLocalDateTime(july), at(2024y / 7 / 3, 11h + 46min) + 40123ms);
    EXPECT_EQ(GetTimeStamp(GetLocalDateTime(july)), july);
    unsetenv("TZ");
    tzset();
}

TEST_F(ToolsTest, NumbersInWords)
{
    const std::pair<const char*, const char*> cases[]
        = { { "0042", "forty two" }, { "000", "zero" }, { "abc", "abc is not number" }, { "1234567890", "too big" },
              { "1234", "one thousand two hundred and thirty four" }, { "100000", "one hundred thousand" },
              { "1000001", "one million one" } };
    for (const auto& [number, words] : cases)
        EXPECT_EQ(NumUtil::analyze(number), words);
    EXPECT_EQ(NumUtil::NumberToEnglishString(1234), "one thousand and two hundred and thirty four");
    EXPECT_EQ(NumUtil::NumberToEnglishString(1234000), "one million and two hundred and thirty four thousand");
    EXPECT_EQ(NumUtil::NumberToEnglishString(-1), "");
}

}
}
