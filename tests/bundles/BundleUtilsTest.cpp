#include "Harness.h"

#include "bundles/ABUtils.h"
#include "bundles/BundleUtils.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {
namespace {

class BundleUtilsTest : public PlayerTest {
protected:
    BundleUtilsTest()
    {
        AppParams& launch = LessonData::instance().AppParams;
        launch.courseType = CourseType::Homework;
        launch.appId = 7;
        launch.serialNumber = 1;
        lesson = ABUtils::LocalLessonPath();
        temp = ABUtils::LocalLessonTempPath("Lesson1");
    }
    std::string lesson, temp;
};

TEST_F(BundleUtilsTest, PathsNamePackages)
{
    const std::pair<const char*, const char*> cases[] = {
        { "Sprites/Common/star", "sprites-common" },
        { "UI/FollowPackPrefab/AlertDialog", "followpackprefab-alertdialog" },
        { "ui/followpackprefab/LOADINGUI", "followpackprefab-loadingui" },
        { "UI/FollowPackPrefab/Other", "ui-followpackprefab" },
        { "star", "" },
    };
    for (const auto& [path, name] : cases)
        EXPECT_EQ(BundleUtils::ResPathCoverToBundleName(path), name) << path;
    EXPECT_TRUE(lesson.ends_with("/AssetBundle/homework/7/Lesson1")) << lesson;
    EXPECT_EQ(temp, lesson + "Temp");
}

TEST_F(BundleUtilsTest, ADownloadMovesIntoItsPlaceAsAWhole)
{
    Files::Write(lesson + "/words", "old");
    Files::Write(lesson + "/Tools/old", "old");
    Files::Write(temp + "/words", "new");
    Files::Write(temp + "/Tools/new", "new");
    const std::string list = R"({"sdkVersion":"1.2","BundleResDatas":[{"ResName":"words"}]})";
    Files::Write(temp + "/Lesson1ResourceConfig.json", list);
    EXPECT_TRUE(BundleUtils::MoveTempToNormal(temp, lesson));
    EXPECT_FALSE(Files::FolderExists(temp));
    EXPECT_EQ(Files::ReadText(lesson + "/words") + Files::ReadText(lesson + "/Tools/new"), "newnew");
    EXPECT_FALSE(Files::Exists(lesson + "/Tools/old"));

    const std::string config = ABUtils::LocalResourceConfigPath("Lesson1", "Lesson1ResourceConfig.json");
    EXPECT_TRUE(BundleUtils::CheckResourceConfig(lesson, config, "1.2"));
    EXPECT_FALSE(BundleUtils::CheckResourceConfig(lesson, config, "1.3"));
    EXPECT_TRUE(Logged("1.2,读取本地资源的sdk版本是:1.3"));
    Files::Write(lesson + "/words.meta", "beside it");
    EXPECT_TRUE(BundleUtils::CheckResourceConfig(lesson, config, "1.2"));
    EXPECT_FALSE(BundleUtils::HasDownLoadErrFile(lesson));
    Files::Write(lesson + "/stray", "");
    EXPECT_FALSE(BundleUtils::CheckResourceConfig(lesson, config, "1.2"));
    EXPECT_TRUE(BundleUtils::HasDownLoadErrFile(lesson));
}

TEST_F(BundleUtilsTest, AMoveThatFailsLosesNothing)
{
    Files::Write(temp + "/words", "new");
    Files::Write(temp + "/hotfix_config.json", "{}");
    Files::Write(Folder().string() + "/file", "no folder");
    EXPECT_FALSE(BundleUtils::MoveTempToNormal(temp, Folder().string() + "/file/below"));
    EXPECT_TRUE(Logged("file/below"));
    EXPECT_TRUE(Logged("临时文件移到正式目录出错："));
    EXPECT_EQ(Files::FilesIn(temp).size(), 2u);
}

TEST_F(BundleUtilsTest, OnlyOtherLessonsMakeRoom)
{
    for (const std::string& folder : { lesson, lesson + "/Inner", temp, lesson + "0" })
        Files::Write(folder + "/file", "full");
    Files::CreateFolder(ABUtils::RootPath() + "/classin/7/Empty");
    const auto next = [] { return BundleUtils::GetNoCurrentLessonAssetDir(7, "Lesson1", CourseType::Homework); };
    EXPECT_EQ(next(), lesson + "0");
    Files::Delete(next());
    EXPECT_EQ(next(), "");
}

}
}
