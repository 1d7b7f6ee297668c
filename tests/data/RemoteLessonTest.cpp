#include "data/RemoteLesson.h"
#include "data/ClassificationData.h"
#include "data/FlashCardData.h"
#include "data/GameQuestions.h"
#include "data/MergedQuestions.h"
#include "data/QuestionTypes.h"
#include "data/WriteFollowData.h"
#include "engine/core/Json.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "questions/bullet/GameBulletData.h"
#include "questions/memory/MemoryGameData.h"
#include "questions/path/SearchData.h"
#include "resources/KiteResManager.h"

#include "Harness.h"

namespace QuillbayTemplate {
namespace {

struct Hopscotch : GameEventData {
    HAS_FIELDS
    std::string Music;
    int Stones = 0;
    void SetBackgroundMusic(const std::string& name) override { Music = name; }
};
FIELDS(Hopscotch, GameEventData, Music, Stones)
struct DataHopscotch : DataGameBase {
    HAS_FIELDS
};
FIELDS(DataHopscotch, DataGameBase)

struct Texts : KiteResManager {
    std::string LoadConfig(const std::string& name) override { return files.ValueOr(name); }
    Map<std::string, std::string> files;
};

struct RemoteLessonTest : PlayerTest {
    RemoteDataMgr& Open(const std::string& name)
    {
        EXPECT_TRUE(RemoteDataMgr::instance().SetDataConfig(Lesson(name)));
        missing = CountMissing();
        return RemoteDataMgr::instance();
    }
    int CountMissing() // kinds of question that are still to come
    {
        int count = 0;
        while (Logged("no class \""))
            ++count;
        return count;
    }
    // The first entry with this panel.
    template<class T>
    static Shared<T> Find(const char* panel)
    {
        for (const auto& entry : RemoteDataMgr::instance().QuillAiContainer->WorkList) {
            const auto question = entry->Data->GetSimpleData(0);
            if (question && question->PanelType == panel)
                return entry->Data.As<T>();
        }
        return nullptr;
    }
    // One question object.
    template<class T = HomeWorkQuestionData>
    static Shared<T> Question(std::string_view json)
    {
        return (QuestionRemoteBaseData::GetDataRemote(*ParseJson(json), {})).As<T>();
    }
    int missing = 0;
};

TEST_F(RemoteLessonTest, AStreamedLessonBecomesTheLessonThatIsPlayed)
{
    RemoteDataMgr& remote = Open("homework.json");
    EXPECT_EQ(remote.QuillAiContainer->WorkList.size(), size_t(29 - missing)); // 28 questions, one makes two entries
    EXPECT_EQ(LessonData::instance().AppParams.BizId, 900001);
    EXPECT_EQ(RemoteConstants::TwoStarScore, 75);
    EXPECT_EQ(remote.fontBundles.At("0")->sourceName, "fonts-kaiti");

    const auto pictures = Find<DataSingleSelect>("4");
    ASSERT_TRUE(pictures);
    EXPECT_EQ(pictures->PrefabName, "SimplePrefab/SinglePictureUI");
    EXPECT_EQ(pictures->LogicClassName, "QuillbayTemplate.SingleLogic");
    EXPECT_EQ(pictures->QNum, 2);
    EXPECT_EQ(pictures->QId, 4102);
    EXPECT_EQ(pictures->BgName, "farm");
    EXPECT_EQ(pictures->questionTags[0].tName, "动物");
    EXPECT_EQ(pictures->GetOptions(), "鱼,小猫,小鸟");
    EXPECT_EQ(pictures->GetAnswer()->Option, "鱼");

    // Written for the lesson loop, it comes back.
    const auto played = ConfigParse::ParseJson(ToJson(*remote.QuillAiContainer));
    ASSERT_EQ(played->WorkList.size(), remote.QuillAiContainer->WorkList.size());
    for (size_t i = 0; i < played->WorkList.size(); ++i) {
        DataBase& sent = *remote.QuillAiContainer->WorkList[i]->Data;
        EXPECT_EQ(played->WorkList[i]->Data->GetClass().fullName, sent.DataClassName);
        EXPECT_EQ(played->WorkList[i]->Data->GetAllFile(), sent.GetAllFile());
    }

    // The start-up flow keeps the same document.
    const auto typed = ReadRecord<HomeRemoteData>(Lesson("homework.json"));
    CountMissing();
    EXPECT_EQ(typed->questionDataResources.size(), 28u);
    EXPECT_FALSE(typed->CPatchData->hasPatch);

    // A new document changes what it names.
    EXPECT_TRUE(remote.SetDataConfig(R"({"langType":"1"})"));
    EXPECT_EQ(LessonData::instance().BusinessLanguage, LessonData::Language::English);
    EXPECT_TRUE(remote.QuillAiContainer && remote.GetSceneInfoDataById(42));
    EXPECT_FALSE(remote.SetDataConfig("[]"));
    EXPECT_TRUE(Logged("no lesson"));
}

TEST_F(RemoteLessonTest, RowsThatBelongTogetherMakeOneQuestion)
{
    Open("homework.json");
    const auto reading = Find<ReadingChoiceData>("40");
    EXPECT_EQ(reading->QuestionList.size(), 3u);
    EXPECT_EQ(reading->ShowMsgTitle, "小猫钓鱼");
    EXPECT_EQ(reading->QuestionList[1]->GetAnswer()->Option, "蜻蜓");

    const auto groups = Find<DataClassification>("41");
    EXPECT_EQ(groups->Question, "地上走的,天上飞的");
    EXPECT_EQ(groups->Num, 2);
    ASSERT_EQ(groups->OptionDataList.size(), 3u);
    EXPECT_EQ(groups->OptionDataList[1]->OptionTitle, "地上走的");
    EXPECT_EQ(groups->OptionDataList[2]->GoalId, 1);
    EXPECT_EQ(Files::Stem(groups->SuccessAudio), "right");

    const auto strokes = Find<DataWriteFollow>("48");
    EXPECT_EQ(strokes->StrokeIndexList, (List<int> { 0, 1 }));
    EXPECT_EQ(Files::Stem(strokes->StrokeAudioList[1]), "pie");

    const auto bad = Question(R"({"questionId":7,"questionType":7,"templateType":10,"panelType":48,
        "data":[{"Option1":"大","Pronunciation1":"dà"}]})");
    EXPECT_TRUE(bad->GetRealData(1).empty());
    EXPECT_TRUE(Logged("question 7: a stroke without its number"));
}

TEST_F(RemoteLessonTest, TheMarkedOptionIsTheAnswer)
{
    for (const auto& [marks, answers] : std::initializer_list<std::pair<const char*, const char*>> {
             { R"("IsAnswer1":false,"IsAnswer2":true)", "b" }, { R"("IsAnswer2":true)", "b" },
             { R"("IsAnswer2":false)", "a" }, { R"("IsAnswer1":true,"IsAnswer2":true)", "ab" } }) {
        SCOPED_TRACE(marks);
        const auto question = Question(Format(R"({"questionId":7,"questionType":1,"templateType":1,"panelType":4,
            "data":[{{0},"Option1":"a","Option2":"b","Option3":"c"}]})",
            marks));
        const auto played = ReadRecord<DataSimple>(ToJson(*question->GetRealData(1).at(0)->Data));
        EXPECT_EQ(played->ConfigAnswer, std::string(answers, 1));
        std::string right;
        for (const Shared<OptionData>& option : played->OptionDataList)
            right += option->IsAnswer ? option->Option : "";
        EXPECT_EQ(right, answers);
    }
}

TEST_F(RemoteLessonTest, TheTypesChooseTheClasses)
{
    CreateBuildUIData::CheckSameData(CreateBuildUIData::QuestionTypeDic());

    const std::pair<const char*, const char*> cases[] {
        // The last member, another case, a text, a space, and a row that also has a template type.
        { R"({"data":[{"TemplateType":"18","Option1":"a"}],"questionType":21,"panelType":41,"templateType":19})",
            "ClassificationRemoteData" },
        { R"({"TEMPLATETYPE" : "3010"})", "GameRunRemoteData" },
        { R"({"templateType":13,"panelType":41})", "FlashCardRemoteData" },
        { R"({"templateType":19,"panelType":40})", "HomeWorkQuestionData" },
    };
    for (const auto& [json, name] : cases)
        EXPECT_EQ(Question(json)->GetClass().Name(), name) << json;

    const auto screen = [](int question, int type, int panel) -> std::string {
        const auto* row = CreateBuildUIData::SearchQuestionTypeData(question, type, panel);
        return row ? row->PrefabName : "";
    };
    EXPECT_EQ(screen(1, 2, 35), "SimplePrefab/SingleMoreWordUI");
    EXPECT_EQ(screen(1, 2, 0), "SimplePrefab/SingleWordUI");
    EXPECT_EQ(screen(3, 3013, 0), "GameSearchUI");
    EXPECT_EQ(screen(1, 3013, 0), "");
    EXPECT_EQ(screen(1, 2, 4), "");

    EXPECT_TRUE(Question(R"({"questionId":8,"questionType":99,"data":[{"Option1":"a"}]})")->GetRealData(1).empty());
    EXPECT_TRUE(Logged("question 8: no screen for the types 99, 0, 0"));

    const auto rows = Question(
        R"({"questionId":7000000000,"questionType":1,"templateType":1,"data":[{"Option1":"a","Option2":"b","Option8":"c",
        "PicName1":"https://x/a.png"},{"Option1":"d"}]})");
    const WorkEntries entries = rows->GetRealData(3);
    ASSERT_EQ(entries.size(), 1u);
    EXPECT_EQ(entries[0]->Data->GetSimpleData(0)->GetOptions(), "a,b"); // six slots count, and the first row
    EXPECT_EQ(entries[0]->Data.As<DataSimple>()->QId, 7000000000);
    EXPECT_EQ(rows->GetRealData(5), entries);
    EXPECT_TRUE(rows->GetNeedDownLoadRes().Contains("https://x/a.png"));
}

TEST_F(RemoteLessonTest, OnlyExactNamesAndNumbersTellWhatALineItemShows)
{
    const auto type = [](const char* text) {
        QuestionRemoteData::Slot slot;
        slot.LineItemType = text;
        return slot.GetLineItemType();
    };
    using enum QuillbayConstant::LineItemType;
    EXPECT_EQ(type("PinYin"), PinYin);
    EXPECT_EQ(type("2"), PinYin);
    EXPECT_EQ(type("0"), Pic);
    for (const char* text : { "pinyin", "", "7" })
        EXPECT_EQ(type(text), Text) << text;
}

TEST_F(RemoteLessonTest, FlashCardsMayBringASecondGame)
{
    WriteFile("data/AssetBundle/Scene/s-42/s-42-GameJsonData.txt",
        R"({"FlashCardPreData":{"DataClassName":"FlashCardPreData","StartAudio":"hello"},
            "FlashCardStrengthenData":{"DataClassName":"QuillbayTemplate.FlashCardStrengthenData"}})");
    const RemoteDataMgr& remote = Open("homework.json");
    const auto first = Find<DataGamePreFlashCard>("10008");
    ASSERT_TRUE(first);
    EXPECT_EQ(first->IsOpenVoiceTest + first->HasInteractive + first->HasStrFlashCard, 3);
    EXPECT_EQ(first->GetQNum(), 3);
    EXPECT_EQ(first->GetSimpleData(-1), nullptr);
    EXPECT_EQ(first->GameEventData.As<FlashCardPreData>()->StartAudio, "hello");
    const auto& list = remote.QuillAiContainer->WorkList;
    size_t at = 0;
    while (list[at]->Data != first)
        ++at;
    const auto second = (list[at + 1]->Data).As<DataGameStrFlashCard>();
    ASSERT_TRUE(second);
    EXPECT_EQ(second->QuestionList[0]->PrefabName, "PreviewFlashCardIntensifyUI");
    EXPECT_EQ(second->GameEventData->BgName, "farm");
    EXPECT_NE(second->QuestionList[0], first->QuestionList[0]);
}

TEST_F(RemoteLessonTest, AGameTakesItsSettingsAndMusicFromItsScene)
{
    RemoteDataMgr& remote = Open("english.json");
    const auto questions = Question<GameRemoteData>(R"({"questionId":9,"questionType":1,"templateType":3010,
        "panelType":3037,"sceneId":51,"templateId":5,"data":[{"Option1":"apple"},{"Option1":"pear"}]})");
    const NeedBuildWebglUIBundleData type { QuillbayConstant::QuestionType::SingleSelect, Template_Type::GameRun,
        QuillbayConstant::SubQuestionType::GameRun, "GameRunUI", "DataHopscotch", "GameModeLogic" };
    const auto make = [&] { return questions->GetAiBaseDataByJson(type, questions->data, 4).at(0); };

    auto game = make()->Data.As<DataGameBase>();
    EXPECT_EQ(game->GameEventClassName, "RunData");
    EXPECT_EQ(game->GetQNum(), 2);
    EXPECT_EQ(game->QuestionList[1]->QNum, 4);
    EXPECT_EQ(game->QuestionList[1]->PanelType, "3037");

    WriteFile("data/AssetBundle/Scene/s-51/s-51-GameJsonData.txt", R"({"DataClassName":"Hopscotch","Stones":"8"})");
    const auto entry = make();
    game = entry->Data.As<DataGameBase>();
    const auto settings = game->GameEventData.As<Hopscotch>();
    ASSERT_TRUE(settings);
    EXPECT_EQ(settings->Stones, 8);
    EXPECT_EQ(settings->Music, "https://cdn.example/course/sounds/race-song.mp3");
    EXPECT_EQ(settings->BgName, "https://cdn.example/course/pictures/track.png");

    // Without the file, the raw settings of the lesson do as well.
    Files::Delete((Folder() / "data").string());
    remote.sceneInfos.Clear();
    QuillAIContainer lesson;
    lesson.WorkList.push_back(entry);
    const auto again = ConfigParse::ParseJson(ToJson(lesson))->WorkList.at(0)->Data.As<DataGameBase>();
    EXPECT_EQ(again->GameEventData.As<Hopscotch>()->Stones, 8);
    EXPECT_EQ(again->QuestionList[0]->GetAnswer()->Option, "apple");
}

TEST_F(RemoteLessonTest, BarrelsAndBulletsHaveTheirSettingsAsText)
{
    WriteFile("data/AssetBundle/Scene/s-50/s-50-GameJsonData.txt",
        R"({"BareelData":{"DataClassName":"BareelData","JsonData":"{\"MountType\":1,\"BareelAudio\":\"bump\"}"},
            "BulletData":{"DataClassName":"BulletData","JsonData":"{\"LimitedTime\":30}","GameBulletData":null}})");
    Open("english.json");
    const auto barrels = Find<DataGameBase>("3036"), bullets = Find<DataGameBase>("3039");
    ASSERT_TRUE(barrels && bullets);
    EXPECT_EQ(barrels->GetQNum(), 2);
    const auto barrel = barrels->GameEventData.As<CardGameEventData>();
    ASSERT_TRUE(barrel);
    EXPECT_EQ(barrel->CardData.MountType, MountType::Word);
    EXPECT_EQ(barrel->CardData.BareelAudio, "bump");
    EXPECT_NE(barrel->CardData.BgAudio, "") << "the scene's music";
    const auto bullet = bullets->GameEventData.As<BulletData>();
    ASSERT_TRUE(bullet);
    EXPECT_EQ(bullet->GameBulletData.LimitedTime, 30);
    EXPECT_NE(bullet->GameBulletData.BgAudio, "");
}

TEST_F(RemoteLessonTest, TheWayThroughTheGridHasItsSettingsAsAnObject)
{
    WriteFile("data/AssetBundle/Scene/s-51/s-51-GameJsonData.txt", R"({"SearchData":{"DataClassName":"SearchData",
        "gameSearchData":{"stage1QuesCount":3,"hint":"find","MoxiSpine":{"SourceType":1,"ResourcePath":"fox",
        "startAnimationList":{"0":[{"AniName":"left","AniAudioName":"steps"}]}}}}})");
    Open("english.json");
    while (Logged("解析失败")) { } // the scene's other games have no settings there
    const auto game = Find<GameDataIllustrated>("3040");
    ASSERT_TRUE(game);
    EXPECT_EQ(game->GetQNum(), 2);
    const auto settings = game->GameEventData.As<SearchData>();
    ASSERT_TRUE(settings);
    EXPECT_EQ(settings->gameSearchData.stage1QuesCount, 3);
    EXPECT_NE(settings->gameSearchData.BGM, "") << "the scene's music";
    EXPECT_EQ(settings->GetSpineNameList(), List<std::string>({ "fox", "", "", "", "", "" }));
    EXPECT_TRUE(game->GetAllAudioNameList().Contains("steps"));
}

TEST_F(RemoteLessonTest, AGamesPicturesLieInTheFolderOfTheCourse)
{
    const auto game = ConfigParse::ParseJson(R"({"WorkList":[{"Data":{"DataClassName":"DataGameBase",
        "LogicClassName":"X","QuestionList":[{"OptionDataList":[{"PicName":"https://x/y.png"},{"PicName":"U1/pic1"},
        {"PicName":"a|x/b/c"},{"PicName":"pic"},{"PicName":""}]}]}}]})")
                          ->WorkList.at(0)
                          ->Data;
    List<std::string> names;
    for (const auto& option : game->GetSimpleData(-3)->OptionDataList)
        names.push_back(option->PicName);
    EXPECT_EQ(Join(names, " "), "https://x/y.png Course/pic1 Course/a|Course/b Course/pic ");
}

TEST_F(RemoteLessonTest, TheStrokesOfACharacterAreDrawnOnce)
{
    Own<Texts> texts = Make<Texts>();
    texts->files["22823"] = R"({"Character":"大","Strokes":[{},{},{}]})";
    Ptr<Texts> files = texts;
    KiteResManager::Install(std::move(texts));
    const auto question = Question(R"({"questionType":7,"templateType":10,"panelType":48,"data":[
        {"Option1":"大","Pronunciation1":"1"},{"Option1":"大","Pronunciation1":"3"}]})");
    const auto record = question->GetRealData(1).at(0)->Data.As<DataWriteFollow>();
    EXPECT_EQ(record->WriterData->Strokes.size(), 3u);

    const std::string picture = (Folder() / "data/AssetBundle/StreamAssets/Svgs/22823_02.png").string();
    question->GetRealData(1); // the drawing has not come yet: the lesson goes on
    EXPECT_FALSE(Files::Exists(picture));
    files->files["22823.svgtext"] = R"svg(<svg viewBox="0 0 1024 1024" xmlns="http://www.w3.org/2000/svg">
<g stroke="lightgray" stroke-dasharray="1,1" stroke-width="1" transform="scale(4, 4)"><line x2="256"/><line y1="256"
x2="256" y2="256"/></g><style type="text/css">path { fill: red }</style><path d="M0 0H300V1024H0" fill="lightgray"/>
<path d="M300 0H600V1024H300" fill="lightgray"/><path d="M600 0H1024V1024H600" fill="lightgray"/></svg>)svg";
    question->GetRealData(1);
    const Pixels drawn = DecodePicture(*Files::Read(picture), "picture");
    ASSERT_TRUE(drawn);
    EXPECT_EQ(std::max(drawn.width, drawn.height), 1024);
    const auto colour = [&drawn](int x) { return int(drawn.At(x, drawn.height / 2)[0]); };
    EXPECT_EQ(colour(150), 211); // this one and the last are written
    EXPECT_EQ(colour(450), 0);
    EXPECT_EQ(colour(800), 211);
    files->files["22823.svgtext"] = "no drawing"; // nor is any needed
    question->GetRealData(1);
    EXPECT_TRUE(Files::Exists(picture));
    KiteResManager::Install(nullptr);
}

TEST_F(RemoteLessonTest, ASceneIsReadAsTheKindThatIsAskedFor)
{
    RemoteDataMgr& remote = RemoteDataMgr::instance();
    EXPECT_EQ(remote.GetSceneInfoDataById(1), nullptr);
    remote.SetDataConfig(R"({"sceneInfos":{"1":{"id":1,"sceneConfig":{"picUrl":"a/b.png","BGM":"song"}},
        "2":{"gameTemplateInfo":{"templateType":3011},"sceneConfig":{"picUrl":"x","BGM":"x"}}}})");
    EXPECT_EQ(remote.GetSceneInfoDataById(1)->GetSceneConfig()->GetResList(), (List<std::string> { "a/b.png" }));
    EXPECT_EQ(remote.GetSceneInfoDataById<GameRunSceneInfo>(1)->sceneConfig->BGM, "song");
    EXPECT_EQ(
        remote.GetSceneInfoDataById(1)->GetSceneConfig()->GetResList(), (List<std::string> { "a/b.png", "song" }));
    EXPECT_EQ(remote.GetSceneInfoDataById(2)->GetSceneConfig()->GetResList(), (List<std::string> { "x" }));
    remote.SetDataConfig(R"({"sceneInfos":""})");
    EXPECT_EQ(remote.GetSceneInfoDataById(1), nullptr);
}

}
}
