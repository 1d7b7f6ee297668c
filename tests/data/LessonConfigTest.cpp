#include "data/LessonConfig.h"
#include "data/ClassificationData.h"
#include "data/GameData.h"
#include "data/LiveData.h"
#include "data/MergedQuestions.h"
#include "data/TableData.h"
#include "data/TemplateResources.h"
#include "data/WriteFollowData.h"

#include "Harness.h"

namespace QuillbayTemplate {
namespace {

// Characters to trace in a frame of their own, as fun activities have them.
struct DataStrokesInside : DataBase {
    HAS_FIELDS
    List<Shared<DataWriteFollow>> QuestionList;
    List<Shared<DataSimple>> GetQuestionList() override { return { QuestionList.begin(), QuestionList.end() }; }
};
FIELDS(DataStrokesInside, DataBase, QuestionList)

struct LessonConfigTest : PlayerTest {
    Shared<QuillAIContainer> Read(std::string_view json) { return ConfigParse::ParseJson(json, "lesson"); }

    // The only entry of a lesson.
    template<class T>
    Shared<T> Record(std::string_view members)
    {
        lesson = Read(Format(R"({"WorkList":[{"Data":{"DataClassName":"{0}","LogicClassName":"X",{1}}}]})",
            T::ThisClass().Name(), members));
        return lesson->WorkList.at(0)->Data.As<T>();
    }
    Shared<QuillAIContainer> lesson;
};

TEST_F(LessonConfigTest, APackagedLessonBecomesItsRecords)
{
    List<std::string> logics;
    const Own<Object> loop = Make<Object>();
    ConfigParse::FindLogic = On(loop.Get(), [&](const std::string& name) {
        logics.push_back(name);
        return Ptr<QuestionLogicBase>();
    });
    const auto lesson = Read(Lesson("packaged.json"));
    EXPECT_EQ(lesson->CourseName, "U1L1");
    ASSERT_EQ(lesson->WorkList.size(), 15u);
    for (const auto& entry : lesson->WorkList)
        ASSERT_TRUE(entry);
    EXPECT_EQ(logics[0], "SingleLogic");
    EXPECT_EQ(logics[1], "SingleLogic"); // written with its namespace
    EXPECT_TRUE(logics.Contains("HelloReadFollowLogic"));
    Record<SimpleDataContainer>(R"("QuestionList":[{"LogicClassName":"QuillbayTemplate.FunSingleLogic"}])");
    EXPECT_EQ(logics.back(), "FunSingleLogic"); // a question inside another has its own

    const auto choice = lesson->WorkList[0]->Data.As<DataSingleSelect>();
    ASSERT_TRUE(choice);
    EXPECT_EQ(choice->GetAnswer()->Option, "苹果");
    EXPECT_EQ(choice->sceneId, 42);
    EXPECT_EQ(choice->templateId, 104);
    EXPECT_EQ(choice->GetOptions(), "苹果,香蕉,梨");
    EXPECT_EQ(choice->GetAllFile(),
        (List<std::string> { "apple", "pingguo", "banana", "xiangjiao", "pear", "li", "listen" }));

    const auto strokes = lesson->WorkList[5]->Data.As<DataWriteFollow>();
    ASSERT_TRUE(strokes);
    EXPECT_EQ(strokes->SvgName, "22823");
    EXPECT_EQ(strokes->WriterData->Character, "大");
    EXPECT_EQ(strokes->WriterData->Strokes[1].LinePoints[0].ControlsPoint[0], Vp(480, 430));
    EXPECT_EQ(strokes->StrokeAudioList, (List<std::string> { "write1", "write2", "write3" }));
    const auto some = lesson->WorkList[6]->Data.As<DataWriteFollow>();
    EXPECT_TRUE(some->IsStrokes);
    EXPECT_EQ(some->GetOptionAudios(), "|1&pie;2&na");

    const auto reading = lesson->WorkList[12]->Data.As<ReadingChoiceData>();
    EXPECT_EQ(reading->QuestionList[0]->GetAnswer()->Option, "苹果");
    const auto groups = lesson->WorkList[13]->Data.As<DataClassification>();
    EXPECT_EQ(groups->OptionDataList[2]->GoalId, 1);
    EXPECT_TRUE(groups->GetAllFile().Contains("cat"));
    EXPECT_EQ(groups->GetOptions(), "苹果,梨,小猫");
    EXPECT_EQ(groups->GetOptionSprites(), "apple,pear,cat");

    const auto video = lesson->WorkList[14]->Data.As<DataVideo>();
    EXPECT_EQ(video->sceneId, 42);
    EXPECT_EQ(video->TimesToOpen, (List<int> { 4, 9 }));
    EXPECT_EQ(video->GetQuestionList()[1]->GetAnswer()->Option, "梨");
    EXPECT_EQ(lesson->CountQuestions(20), 15); // one holds two; the video is none by itself
}

TEST_F(LessonConfigTest, QuestionsInsideOthersAreAsComplete)
{
    const auto lesson = Read(R"({"WorkList":[{"SceneId":42,"TemplateId":104,"Data":{
        "DataClassName":"DataStrokesInside","LogicClassName":"X","QuestionList":[
        {"QId":1,"ConfigAnswer":"大","OptionDataList":[{"Option":"小"},{"Option":"大"}],"WriterData":{"Strokes":[{},{}]}},
        {"QId":2,"OptionDataList":[{"Option":"大"}],"StrokeIndexList":[0,2],"StrokeAudioList":[" heng "],
         "sceneId":5}]}}]})");
    const auto& questions = lesson->WorkList.at(0)->Data.As<DataStrokesInside>()->QuestionList;
    EXPECT_EQ(questions[0]->GetAnswer()->Option, "大");
    EXPECT_EQ(questions[0]->SvgName, "22823");
    EXPECT_EQ(questions[0]->StrokeAudioList, (List<std::string> { "write1", "write2" }));
    EXPECT_EQ(questions[0]->sceneId, 42);
    EXPECT_EQ(questions[0]->templateId, 104);
    EXPECT_TRUE(questions[1]->IsStrokes);
    EXPECT_EQ(questions[1]->GetOptionAudios(), "|0&heng"); // the third stroke has no sound
    EXPECT_EQ(questions[1]->sceneId, 5);
}

TEST_F(LessonConfigTest, AGameWithoutItsSettingsHasTheUsualOnes)
{
    const auto unknown = Record<DataGameBase>(R"("GameEventClassName":"Chess","GameEventData":{"BgName":"board"})");
    EXPECT_EQ(unknown->GetBgName(), "board");
    EXPECT_TRUE(Logged("GameEventData: no class \"Chess\""));
    EXPECT_EQ(Record<DataGameBase>(R"("GameEventClassName":null,"GameEventData":null)")->GetBgName(), "");
    EXPECT_TRUE(Logged("a game without settings"));
}

TEST_F(LessonConfigTest, WhatIsWrittenIsTheSameLesson)
{
    for (const char* name : { "packaged.json", "course.json", "fun.json" }) {
        const auto lesson = Read(Lesson(name));
        size_t missing = 0;
        while (Logged("no class \"")) // kinds of question that are still to come
            ++missing;
        EXPECT_EQ(size_t(std::ranges::count(lesson->WorkList, nullptr)), missing) << name;
        EXPECT_EQ(ToJson(*Read(ToJson(*lesson))), ToJson(*lesson)) << name;
    }
}

TEST_F(LessonConfigTest, ABrokenEntryLeavesItsPlaceEmptyAndTheRestPlays)
{
    const auto lesson = Read(R"({"CourseName":7,"WorkList":[
        {"Data":{"DataClassName":"DataSimple","LogicClassName":"X","QId":"12","ContentType":"many","Question":"ok"}},
        {"SceneId":1}, 5, null,
        {"Data":{"DataClassName":"DataSimple"}},
        {"Data":{"DataClassName":"DataUnheardOf","LogicClassName":"X"}},
        {"Data":{"DataClassName":"engine.Node","LogicClassName":"X"}},
        {"Data":{"DataClassName":"DataDraw"},"DataClassName":"DataPicBook","LogicClassName":"X","SceneId":"12"}]})");
    EXPECT_EQ(lesson->CourseName, "7");
    ASSERT_EQ(lesson->WorkList.size(), 8u);
    const auto simple = lesson->WorkList[0]->Data->GetSimpleData(0);
    EXPECT_EQ(simple->QId, 12);
    EXPECT_EQ(simple->Question, "ok");
    for (int i = 1; i < 7; ++i)
        EXPECT_FALSE(lesson->WorkList[i]) << i;
    EXPECT_TRUE(lesson->WorkList[7]->Data.As<DataPicBook>()); // both names of the entry
    EXPECT_EQ(lesson->WorkList[7]->Data->sceneId, 12);
    for (const char* problem : { "WorkList[0].Data.ContentType:", "WorkList[1]:", "WorkList[2]:", "WorkList[4]:",
             "WorkList[5]: no class \"DataUnheardOf\"", "WorkList[6]: no class \"engine.Node\"" })
        EXPECT_TRUE(Logged(problem)) << problem;

    EXPECT_TRUE(Read("")->WorkList.empty());
    EXPECT_TRUE(Read("{\"WorkList\":")->WorkList.empty());
    EXPECT_TRUE(Logged("parse error"));
}

TEST_F(LessonConfigTest, SomeMembersAreNotTheTextsToSet)
{
    const char* text = R"("Question":"q","ConfigAnswer":"b","langType":1,"questionVersion":3,"sceneId":9,"QId":5,
        "OptionDataList":[{"Option":"a"},{"Option":"b"},{"Option":"b"},{"Option":"c","IsAnswer":true}])";
    const auto simple = Record<DataSimple>(text);
    EXPECT_EQ(simple->langType + simple->questionVersion + simple->sceneId, 0);
    EXPECT_TRUE(simple->OptionDataList[1]->IsAnswer);
    EXPECT_FALSE(simple->OptionDataList[2]->IsAnswer);
    EXPECT_TRUE(simple->OptionDataList[3]->IsAnswer);

    const auto few = Record<DataPictureToSelect>(text);
    EXPECT_EQ(few->Question, "");
    EXPECT_EQ(few->QId, 5);
    EXPECT_EQ(few->GetAnswer()->Option, "c");
}

TEST_F(LessonConfigTest, NamesOfFilesAndForReports)
{
    const char* options = R"("PanelType":"12","QuestionSound":"s","OptionDataList":[{"Option":"水","PicName":"a|b",
        "PicName1":["a","b"],"AudioName":"x|y"},{"Option":"火","AudioName":"1&p*2&q"},{"PicName":"a"}])";
    const auto lines = Record<DataLinesSelect>(Format("\"QId\":1,{0}", options));
    EXPECT_EQ(lines->GetAllFile(), (List<std::string> { "a", "b", "x|y", "s" }));
    EXPECT_EQ(lines->GetOptionSprites(), "a,b,a");
    EXPECT_EQ(lines->GetOptionAudios(), "x,y,1&p*2&q");
    EXPECT_EQ(lines->GetStreamFileName()[0], "s.mp3");

    // Without a question number, everything is packaged.
    const auto packaged = Record<DataSimple>(options);
    EXPECT_EQ(packaged->GetOptionSprites(), "Resources/Sprites/a|b.png,Resources/Sprites/.png,Resources/Sprites/a.png");
    EXPECT_EQ(packaged->GetOptions(), "水,火,");

    const auto strokes = Record<DataWriteFollow>(options);
    const List<std::string> files = strokes->GetAllFile();
    EXPECT_EQ(files[files.size() - 2], "/teach/dev/test_zip/ChineseWordSvg/27700.svg");
    EXPECT_EQ(files.back(), "/teach/dev/test_zip/ChineseWordJson/水.json");
    strokes->OptionDataList[0]->Option = "1/2?#%";
    EXPECT_EQ(strokes->GetAllFile().back(), "/teach/dev/test_zip/ChineseWordJson/1%2F2%3F%23%25.json");
}

TEST_F(LessonConfigTest, ARowOfAQuestionTableBecomesAQuestion)
{
    std::string row = " U1 ,12,3,2,c,读一读,,,水,shui|he,shui,,,,火,huo,huo,,,,,,,,,,,5,sound,end,image,intro";
    const TableDataBase table { Configs(row) };
    EXPECT_EQ(table.Difficulty, "2"); // that of its type
    EXPECT_EQ(table.ContentType, 2);
    const DataSimple question(table);
    EXPECT_EQ(question.Course, "U1");
    EXPECT_EQ(question.QId, 12);
    EXPECT_EQ(question.ModeId, 5);
    EXPECT_EQ(question.QuestionSound, "sound");
    EXPECT_EQ(question.GetOptions(), "水,火");
    EXPECT_EQ(question.OptionDataList[0]->PicName1, (List<std::string> { "shui", "he" }));
    EXPECT_EQ(Configs(row + ",one\\ntwo").LiveDes, "one\ntwo");
    EXPECT_THROW(Configs("a,b"), std::out_of_range);
}

TEST_F(LessonConfigTest, PositionsAreHundredthsAndWaysAddUp)
{
    const auto figure = ReadRecord<TemplateResourcesData>(R"({"Position":"150&-20","SourceType":"1",
        "idleAnimationList":{"0":[{"AniName":"wave","PathData":{"PathDataList":["100&0","0&100"]}}]}})");
    EXPECT_EQ(figure->GetPos(), (Vec2 { 1.5f, -0.2f }));
    EXPECT_EQ(figure->GetFontPos(), Vec2 {});
    const auto wave = figure->GetIdleAniListByKey("0")[0];
    EXPECT_EQ(wave->LoopTime, 1);
    EXPECT_EQ(wave->PathData->GetPathList(1, 1), (List<Vec2> { { 2, 1 }, { 2, 2 } }));
    EXPECT_TRUE(figure->GetIdleAniListByKey("1").empty());
    EXPECT_EQ(GetPosByString("12"), Vec2 {});
    EXPECT_TRUE(Logged("\"12\" is no position"));
}

}
}
