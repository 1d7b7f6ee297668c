#include "data/ClassInData.h"
#include "data/FlashCardData.h"
#include "data/PreviewData.h"
#include "engine/core/Json.h"
#include "launch/LessonData.h"

#include "Harness.h"

namespace QuillbayTemplate {
namespace {

struct ClassInDataTest : PlayerTest {
    ClassInDataTest() { LessonData::instance().AppParams.courseType = CourseType::ClassIn; }
    static Shared<DataRemote> Read(const Json& json) { return DataRemote::GetDataRemote(json, {}); }
    const Json room = ParseJson(Lesson("classroom.json"))->at("questionDataResources");
};

TEST_F(ClassInDataTest, ADescriptionBecomesALessonOfOneQuestion)
{
    const auto remote = Read(room[0]);
    const auto lesson = remote->CreateLessonJson();
    EXPECT_EQ(lesson->CourseName, "U2L5");
    const auto question = lesson->WorkList.at(0)->Data->GetSimpleData(0);
    EXPECT_EQ(question->PrefabName, "SinglePictureUI");
    EXPECT_EQ(question->LogicClassName, "QuillbayTemplate.EvaSingleLogic");
    EXPECT_EQ(question->GetAnswer()->PicName, "cat");
    EXPECT_EQ(question->QuestionSound, "xiaomao");
    EXPECT_EQ(question->BgName, "farm");
    EXPECT_EQ(question->FontName, "fonts-kaiti");
    const auto files = remote->GetRemoteOptionResources();
    EXPECT_TRUE(files.Contains("https://cdn.example/course/pictures/farm.png"));
    EXPECT_EQ(files.At("https://cdn.example/course/fonts/fonts-kaiti").sourceId, "f1");

    EXPECT_EQ(Read(room[1])->CreateLessonJson()->WorkList.at(0)->Data->PrefabName, "SingleMoreWordUI");
    EXPECT_EQ(Read(room[2])->CreateLessonJson()->WorkList.at(0)->Data->DataClassName,
        "QuillbayTemplate.ClassInDataLinesSelect");
}

TEST_F(ClassInDataTest, TheRobotSortsWords)
{
    const auto remote = Read(room[3]);
    const auto lesson = remote->CreateLessonJson();
    EXPECT_EQ(lesson->CourseName.find("U2L5Q"), 0u);
    const auto sort = lesson->WorkList.at(0)->Data.As<DataClassInRebotSort>();
    ASSERT_TRUE(sort);
    EXPECT_EQ(sort->PanelType, "100002"); // the server sent none
    EXPECT_EQ(sort->GuideMsgImage, "guide-text");
    EXPECT_EQ(sort->SuccessAudio, "right");
    EXPECT_EQ(sort->OptionDataList[2]->Id, 3);
    EXPECT_EQ(sort->GetAnswer(), nullptr);
    EXPECT_TRUE(remote->GetRemoteOptionResources().Contains("https://cdn.example/course/pictures/start.png"));

    Json empty = room[3];
    empty["data"] = Json::array();
    EXPECT_TRUE(Read(empty)->CreateLessonJson()->WorkList.empty());
    EXPECT_TRUE(Logged("dataQuestion 数据为空！"));
}

TEST_F(ClassInDataTest, WhatCannotBeUsedIsRefused)
{
    for (const char* part : { "sceneConfig", "gameTemplateInfo" }) {
        Json json = room[0];
        json["sceneInfo"].erase(part);
        EXPECT_FALSE(Read(json));
        EXPECT_TRUE(Logged("错误，json无法转化成对象，json={\"encodeParams\":\"***\""));
    }
    Json json = room[0];
    json["sceneInfo"]["gameTemplateInfo"]["id"] = 1; // a mode without a class
    EXPECT_FALSE(Read(json));
    EXPECT_TRUE(Logged("no class \"DataRemoteDragSort\"") && Logged("错误，json无法转化成对象"));

    LessonData::instance().AppParams.courseType = CourseType::Homework;
    EXPECT_FALSE(Read(room[0]));
}

TEST_F(ClassInDataTest, APreviewIsAGameWithCards)
{
    WriteFile("games/101.json", R"({"StartAudio":"hello"})");
    const auto preview = DataRemotePreview::GetDataRemotePreview(Lesson("preview.json"));
    const auto lesson = preview->CreateLessonJson((Folder() / "games").string());
    ASSERT_EQ(lesson->WorkList.size(), 2u);
    const auto first = lesson->WorkList[0]->Data.As<DataGamePreFlashCard>();
    const auto second = lesson->WorkList[1]->Data.As<DataGameStrFlashCard>();
    EXPECT_EQ(first->GameEventData.As<FlashCardPreData>()->StartAudio, "hello");
    EXPECT_EQ(first->HasInteractive, 1);
    const auto kinds = [](const DataGameBase& game) {
        std::string all;
        for (const auto& question : game.QuestionList)
            all += ToText(question->ContentType);
        return all;
    };
    EXPECT_EQ(kinds(*first), "123");
    EXPECT_EQ(kinds(*second), "122");
    EXPECT_EQ(preview->GetRemoteOptionResources().size(), 6u);

    EXPECT_FALSE(DataRemotePreview::GetDataRemotePreview(R"({"modeId":2})"));
    EXPECT_TRUE(Logged("no class \"2\""));
}

}
}
