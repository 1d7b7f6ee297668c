#include "bundles/ABUtils.h"

#include "data/ResLessonData.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate::ABUtils {

std::string RootPath() { return Files::Join(Folders::Data(), "AssetBundle"); }

std::string BusinessRoot() { return Lower(ToText(Launch().courseType)) + "/"; }

std::string LessonPath(CourseType courseType, int appid, const std::string& courseName)
{
    return Format("{0}/{1}/{2}/{3}", RootPath(), Lower(ToText(courseType)), appid, courseName);
}

std::string LocalLessonPath(const std::string& courseName, int appid)
{
    const LessonData& lesson = LessonData::instance();
    return LessonPath(lesson.AppParams.courseType, appid == -1 ? lesson.AppParams.appId : appid,
        courseName.empty() ? lesson.CourseName() : courseName);
}

std::string LocalLessonTempPath(const std::string& courseName)
{
    return LocalLessonPath(courseName) + LessonConst::Temp_Name;
}

std::string LocalResourceConfigPath(const std::string& course, const std::string& resConfigName)
{
    return Files::Join(LocalLessonPath(course), resConfigName);
}

bool HasDownloaded(const std::string& course) { return Files::FolderExists(LocalLessonPath(course)); }

List<std::string> GetCurBusAllDir(int appid, const std::string& courseName)
{
    List<std::string> folders;
    for (const auto& [name, courseType] : NamesOf(CourseType()).All()) {
        const std::string folder = LessonPath(CourseType(courseType), appid, courseName);
        if (Files::FolderExists(folder))
            folders.push_back(folder);
    }
    return folders;
}

template<class T>
static Shared<SingleResBaseData> Find(const List<Shared<T>>& resources, const std::string& assetName)
{
    const auto found = std::find_if(resources.begin(), resources.end(),
        [&](const Shared<T>& resource) { return resource && resource->sourceName == assetName; });
    return found == resources.end() ? nullptr : *found;
}

Shared<SingleResBaseData> GetAsesetServerData(const LessonData& lessonData, const std::string& assetName)
{
    const Shared<ResLessonData>& answer = lessonData.ResLessonData;
    if (!answer)
        return nullptr;
    const Shared<SingleResBaseData> config = Find(answer->configResources, assetName);
    return config ? config : Find(answer->contentResources, assetName);
}

}
