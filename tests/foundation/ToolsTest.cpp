/*
 * Checks helpers that the lessons rely on: labels, archives, decryption, dates, numbers in words,
 * stored component fields and lesson addresses. Most tests call a helper directly and compare its
 * result, using files in the test's own folder where needed. The Seat and Carrier types exist for
 * the field test, which stores a component's fields, removes it and rebuilds it on a copy of its
 * node. Language, lesson settings, initialization vector and time zone are state shared by the
 * process, so they have to be set before the calls that depend on them.
 */
#include "Harness.h"

#include "engine/storage/Archive.h"
#include "foundation/DateTimeUtil.h"
#include "foundation/NumUtil.h"
#include "foundation/SecurityUtil.h"
#include "foundation/gearlib/UIObject.h"
#include "resources/LangManager.h"
#include "screens/dialogs/LessonPages.h"
#include "server/ZipHelper.h"

namespace QuillbayTemplate {
namespace {

class ToolsTest : public PlayerTest { };

TEST_F(ToolsTest, EveryLabelHasItsTextInBothLanguages)
{
    EXPECT_EQ(label(LMap::START_BUTTON), "");
    for (const LessonData::Language language : { LessonData::Language::English, LessonData::Language::Chinese }) {
        // The language has to be chosen before loading, because LoadLangConfig fills the labels
        // for the language that is set at that moment.
        LessonData::instance().BusinessLanguage = language;
        LangManager::instance().LoadLangConfig();
        for (const auto& [name, key] : NamesOf(LMap()).All())
            EXPECT_NE(label(LMap(key)), "") << name;
    }
    // The loop ended with Chinese, so this replaces the file in use with one that cannot be
    // loaded. The failure is logged, and START_BUTTON still has its Chinese text.
    WriteFile("Lang/lang_cn.json", "");
    LangManager::instance().LoadLangConfig();
    EXPECT_TRUE(Logged("读取语言配置失败！"));
    EXPECT_EQ(label(LMap::START_BUTTON), "开始");
}

TEST_F(ToolsTest, AFolderBecomesAnArchive)
{
    for (const char* name : { "in/a.txt", "in/one/a.txt", "in/two/a.txt", "in/two/a.txt.meta" })
        WriteFile(name, name);
    const std::string archive = Folder() / "out.zip";
    ASSERT_TRUE(ZipUtils::CreateZipFromFolder(Folder() / "in", archive));
    const ArchiveReader reader(archive);
    // Entry names begin with the name of the packed folder itself, and files of the same name stay
    // apart by their folders. Files ending in .meta are left out.
    EXPECT_TRUE(reader.Find("in/a.txt") && reader.Find("in/one/a.txt") && reader.Find("in/two/a.txt"));
    EXPECT_FALSE(reader.Find("in/two/a.txt.meta"));
}

TEST_F(ToolsTest, AnArchiveAsksBeforeEachEntry)
{
    for (const char* name : { "in/a.txt", "in/b/c.txt", "in/b/d.txt" })
        WriteFile(name, name);
    const std::string archive = Folder() / "out.zip", out = Folder() / "out";
    std::string told;
    // OnPre decides about an entry: for d.txt it returns false, so the entry is skipped and OnPost
    // does not hear of it. OnFinished comes last, with the overall result.
    const ZipHelper::ZipCallback callback {
        .OnPre = [](const std::string& name) { return !name.ends_with("d.txt"); },
        .OnPost = [&told](const std::string& name) { told += name + " "; },
        .OnFinished = [&told](bool result) { told += ToText(result) + " "; },
    };
    EXPECT_TRUE(ZipHelper::Zip({ Folder() / "in" }, archive, "secret", callback));
    // Packing reports a folder after its contents, hence in/b/ follows in/b/c.txt and in/ comes at
    // the end. Unpacking below reports just the files.
    EXPECT_EQ(told, "in/a.txt in/b/c.txt in/b/ in/ True ");
    told.clear();
    EXPECT_TRUE(ZipHelper::UnzipFile(archive, out, "secret", callback));
    EXPECT_EQ(told, "in/a.txt in/b/c.txt True ");
    EXPECT_EQ(Files::ReadText(out + "/in/b/c.txt"), "in/b/c.txt");
    EXPECT_FALSE(ZipHelper::UnzipFile(archive, out, "wrong", callback));
    EXPECT_FALSE(ZipHelper::Zip({ Folder() / "nowhere" }, archive));
    while (Logged("")) { }
}

TEST_F(ToolsTest, TextsOfOtherProgramsAreDecrypted)
{
    EXPECT_EQ(SecurityUtil::SyncTSDecrypt("U2BbnKZpX1/zABdCSNNuAUvbwdvULq+C1jekgLlcm7i=", "secret"), "你好，Panda");
    EXPECT_THROW(SecurityUtil::SyncTSDecrypt("U2FsdGVkX18=", "secret"), std::exception);
    SecurityUtil::ivString = "0123456789abcdef";
    const std::string crypted = SecurityUtil::Encrypt("我是熊猫", "a key of 16 char");
    EXPECT_EQ(SecurityUtil::Decrypt(crypted, "a key of 16 char"), "我是熊猫");
    // The wrong key also has 16 characters, so it is refused for its content and not for its
    // length.
    EXPECT_THROW(SecurityUtil::Decrypt(crypted, "another16charkey"), std::exception);
}

TEST_F(ToolsTest, DatesFollowTheCalendar)
{
    using namespace std::chrono;
    using namespace DateTimeUtil;
    const auto at = [](year_month_day day, minutes time) { return DateTime(local_days(day)) + time; };
    const DateTime february = at(2024y / 2 / 10, 90min);
    // A day beyond the month's end becomes its last day, the 29th in the leap year 2024, and day 0
    // becomes the last day of the month before. The time of 01:30 is kept in both cases.
    EXPECT_EQ(SetDay(february, 31), at(2024y / 2 / 29, 90min));
    EXPECT_EQ(SetDay(february, 0), at(2024y / 1 / 31, 90min));
    // Differences count calendar borders, not elapsed time: 23:59 to 00:01 is two minutes but one
    // day, and 31 December to 1 January is one day but one month.
    EXPECT_EQ(CalcDiffDay(at(2024y / 3 / 1, 1439min), at(2024y / 3 / 2, 1min)), 1);
    EXPECT_EQ(CalcDiffMonth(at(2023y / 12 / 31, 0min), at(2024y / 1 / 1, 0min)), 1);

    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
    // The C library takes over a changed TZ with tzset, so it follows both the setting and the
    // removal. The rule is one hour ahead of UTC, two in summer, which turns 09:46:40 UTC into
    // 11:46:40. The milliseconds must survive the way there and back.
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
        = { { "0042", "forty two" }, { "000", "zero" }, { "abc", "abc is not number" },
              { "123456789012345678901", "too big" }, { "1234", "one thousand two hundred and thirty four" },
              { "100000", "one hundred thousand" }, { "1000001", "one million one" } };
    for (const auto& [number, words] : cases)
        EXPECT_EQ(NumUtil::analyze(number), words);
    // Unlike analyze, this one also puts "and" between the thousands and the hundreds. A negative
    // number gives an empty text.
    EXPECT_EQ(NumUtil::NumberToEnglishString(1234), "one thousand and two hundred and thirty four");
    EXPECT_EQ(NumUtil::NumberToEnglishString(1234000), "one million and two hundred and thirty four thousand");
    EXPECT_EQ(NumUtil::NumberToEnglishString(-1), "");
}

// ---- Later fields

struct Seat : Record {
    HAS_FIELDS
    int number = 0;
    Ptr<Component> rider;
};
FIELDS(Seat, Record, number, rider)

struct Carrier : Component {
    HAS_FIELDS
    int speed = 0;
    List<Seat> seats;
    List<float> stops;
    Ptr<Node> own, far;
    List<Ptr<Component>> riders;
};
// The test uses these names as attributes in the scene's text and finds them again as variableName
// in the stored connections.
FIELDS(Carrier, Component, speed, seats, stops, own, far, riders)

TEST_F(ToolsTest, AComponentGetsItsFieldsBack)
{
    // The path "." means the car itself and "./seat" a node below it, while "seat" leads to the
    // node beside the car. Both seats have the same name, so a mix-up would show.
    Show("<Node name='a'><Node name='car'><UIObject/><Carrier speed='12' stops='1.5, 2' own='.' far='seat' "
         "riders='./seat, ./seat/belt'/><Node name='seat'><BaseUI/><Node name='belt'><BaseUI/></Node></Node></Node>"
         "<Node name='seat'/></Node>");
    Node& car = At("a/car");
    const Ptr<GearLib::UIObject> keeper = car.Get<GearLib::UIObject>();
    Seat& seat = car.Get<Carrier>()->seats.emplace_back();
    seat.number = 7;
    seat.rider = car.Child(0)->Components()[0];
    // The fields must be stored before the Carrier is destroyed. Cloning then takes the stored
    // connections along, and a new Carrier on the copy is filled from them. References inside the
    // car have to lead to the matching nodes of the copy, not to those of the original.
    keeper->ParseConection(car.Get<Carrier>());
    car.Get<Carrier>()->Destroy();
    const Ptr<Node> copy = car.Clone();
    const Ptr<Carrier> made = GearLib::UIObject::AddAndCreateConnection<Carrier>(copy);
    EXPECT_EQ(made->speed, 12);
    EXPECT_EQ(made->stops, (List<float> { 1.5f, 2 }));
    EXPECT_EQ(made->own, copy);
    EXPECT_EQ(made->seats.at(0).number, 7);
    EXPECT_EQ(&made->seats[0].rider->GetNode(), copy->Child(0));
    EXPECT_FALSE(made->far); // it was no part of the car
    ASSERT_EQ(made->riders.size(), 2u);
    EXPECT_EQ(&made->riders[1]->GetNode(), copy->Find("seat/belt").Get());

    // The stored number is replaced by a quoted text, which does not fit an int. Connecting again
    // logs the field's name and turns speed from 12 into -1.
    for (GearLib::Connection& field : copy->Get<GearLib::UIObject>()->childConns) {
        if (field.variableName == "speed")
            field.value.text = R"("x")";
    }
    copy->Get<GearLib::UIObject>()->CreateConnection(made);
    EXPECT_EQ(made->speed, -1);
    EXPECT_TRUE(Logged("speed"));
}

TEST_F(ToolsTest, TheBrowserCanShowALessonThatDidNotCome)
{
    LessonData& lesson = LessonData::instance();
    lesson.GameConfig.SdkServerConfig.cdn_release_url = "https://cdn.example";
    lesson.CurrentClassType = ClassType::PresetBundle;
    // The space is escaped, but the existing %3D stays as it is; escaping it again would give
    // %253D.
    EXPECT_EQ(CommonUtils::GetH5Url(2, 12, "a%3D b", 3),
        "https://cdn.example/teach/pro/advanced/Lesson12/index.html?encodeParams=a%3D%20b&questionNum=3&sourceType=1");
    // With h5_develop_url set, a first argument of 7 leads to that server, while 1 still leads to
    // the release address.
    lesson.GameConfig.SdkServerConfig.h5_develop_url = "https://h5.example";
    EXPECT_TRUE(CommonUtils::GetH5Url(7, 1, "", 0).starts_with("https://h5.example/7/Lesson1/"));
    EXPECT_TRUE(CommonUtils::GetH5Url(1, 1, "", 0).starts_with("https://cdn.example/h5/Lesson1/"));
}

}
}
