/*
 * Makes the content of a streamed lesson in memory and registers it as fixed answers of the
 * inherited server. WriteLesson does this from the constructor and again when a test wants a new
 * version. It answers the files first and ends with the query answer, whose addresses lead to
 * them. LaunchAt points the process-wide lesson data at a server, and Asked then tells what was
 * fetched since its last call.
 */
#include "StreamServer.h"

#include "engine/core/Random.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "server/ResConfigData.h"

#include <filesystem>

namespace QuillbayTemplate {

// The writer works on a file, so the archive takes a detour through the temporary folder. The
// process id keeps test programs that run side by side apart. Within one process the name is the
// same, so calls must come one after another.
std::string StreamServer::Zip(const Files& files)
{
    const std::string path = std::filesystem::temp_directory_path() / Format("lesson-{0}.zip", getpid());
    ArchiveWriter archive(path, 1);
    for (const auto& [name, content] : files)
        archive.Add(name, AsBytes(content));
    archive.Finish();
    const std::string zip(AsText(*engine::Files::Read(path)));
    engine::Files::Delete(path);
    return zip;
}

// Some text that gets half as long when it is packed, like most of what lessons bring.
static std::string Content(const std::string& name, size_t size)
{
    std::string content = name;
    uint32_t state = uint32_t(std::hash<std::string>()(name));
    while (content.size() < size) {
        // The top four bits pick one of 16 letters, 'a' to 'p', so a byte carries four bits of
        // information. The low bits of such a wrapping sequence would repeat after a few steps.
        state = state * 1664525 + 1013904223;
        content += char('a' + (state >> 28));
    }
    return content;
}

// A package of what came with the player.
static std::string Package(const std::string& name, const char* folders, const StreamServer::Files& more = {})
{
    StreamServer::Files files { { "bundle.json", Format(R"({"name":"{0}","folders":[{1}]})", name, folders) } };
    files.insert(files.end(), more.begin(), more.end());
    return StreamServer::Zip(files);
}

static StreamServer::Files Packages(const std::string& archive, int fillers, size_t size, const std::string& version)
{
    StreamServer::Files packages {
        { archive, Package(archive, R"("")", { { "assetbundlemanifest.json", "{}" } }) },
        { archive + "-ui", Package(archive + "-ui", R"("UI/CommonPrefab","UI/SimplePrefab","UI/Common")") },
        { archive + "-sprites", Package(archive + "-sprites", R"("Sprites/Common","Sprites/Course","Sprites/BG")") },
        { archive + "-audio", Package(archive + "-audio", R"("Audio/Common","Audio/Course")") },
    };
    for (int i = 0; i < fillers; ++i) {
        const std::string name = Format("{0}-{1}", archive, i);
        // A new version changes these bytes, while nothing in the four packages above depends on
        // it.
        packages.emplace_back(name, Content(name + version, size));
    }
    return packages;
}

static std::string ListOf(const StreamServer::Files& packages, const std::string& version)
{
    BuildResConfigData list;
    for (const auto& [name, content] : packages) {
        BuildResConfigItemData& file = list.BundleResDatas.emplace_back();
        file.ResName = name;
        file.SourceID = version;
        file.Size = int64_t(content.size());
    }
    return ToJson(list);
}

StreamServer::StreamServer(int questions, size_t fileSize, int packages)
    : questions(questions), packages(packages), fileSize(fileSize)
{
    WriteLesson("1");
}

// The names hold what went through here, so the lists and the query answer do not count. With the
// defaults FileCount is 12: two questions with four files, three archives and a font.
void StreamServer::AnswerFile(const std::string& path, const std::string& content)
{
    names.push_back(path);
    Answer(path, { .body = content });
}

void StreamServer::WriteLesson(const std::string& version)
{
    names.clear();
    std::string rows;
    for (int i = 0; i < questions; ++i) {
        // The address has a query, but the answer is registered without one, because the server
        // drops it before it looks a path up.
        std::string row = Format(R"("QuestionSound":"{0}")", Url(Format("/sounds/{0}.mp3?v=1.2", i)));
        AnswerFile(Format("/sounds/{0}.mp3", i), Content(Format("sound {0}", i), fileSize));
        for (int option = 1; option <= 3; ++option) {
            const std::string picture = Format("/pictures/{0}-{1}.png", i, option);
            AnswerFile(picture, Content(picture, fileSize));
            row += Format(R"(,"Option{0}":"{0}","PicName{0}":"{1}")", option, Url(picture));
        }
        rows += Format(
            R"({0}{"questionId":{1},"questionType":1,"templateType":1,"panelType":4,"sceneId":42,"data":[{{2}}]})",
            i ? "," : "", i + 1, row);
    }
    const auto bundle = [&](const char* path, const std::string& id) {
        return Format(
            R"({"sourceId":"{0}","sourceName":"{1}","sourceUrl":"{2}"})", id, engine::Files::Name(path), Url(path));
    };
    const auto answerArchive = [&](const std::string& name, const std::string& version) {
        Files files = Packages(name, packages, fileSize * 4, version);
        const std::string list = ListOf(files, version);
        // The list was made before it joins the files, so it does not name itself. The same text
        // is also answered alone under the first letter, "t-1-4" giving /t-ResourceConfig.json.
        files.emplace(files.begin(), name + "-resConfig.json", list);
        AnswerFile("/" + name + ".zip", Zip(files));
        Answer("/" + name.substr(0, 1) + "-ResourceConfig.json", { .body = list });
    };
    answerArchive("t-1-4", version);
    // The scene's packages keep version 1 whatever is written, so an update changes the template's
    // fillers and not the scene's.
    answerArchive("s-42", "1");
    AnswerFile("/common.zip", Zip({ { "common/a", "a" }, { "common/b", "b" } }));
    AnswerFile("/fonts-kaiti", Content("font", fileSize));
    Answer("/contentManager/question/data/query",
        { .body = Format(R"({"code":200,"data":{"appId":3,"courseType":2,"questionDataResources":[{0}],)"
                         R"("sceneInfos":{"42":{"id":42,"sceneConfig":{"picUrl":"https://cdn.example/green.png"}}},)"
                         R"("sceneBundles":[{1},{2}],"templateTypeBundles":[{3},{4},{5}],"fontBundles":{"0":{6}}}})",
              rows, bundle("/s-42.zip", "1"), bundle("/s-ResourceConfig.json", version), bundle("/t-1-4.zip", version),
              bundle("/t-ResourceConfig.json", version), bundle("/common.zip", version),
              bundle("/fonts-kaiti", version)) });
}

void StreamServer::LaunchAt(const std::string& server)
{
    LessonData& lesson = LessonData::instance();
    lesson.AppParams.courseType = CourseType::Homework;
    lesson.AppParams.questionNums = "1,,2";
    lesson.CurrentClassType = ClassType::Stream;
    lesson.GameConfig.SdkServerConfig.down_develop_url = server;
}

engine::List<std::string> StreamServer::Asked()
{
    // This is a copy taken under the server's lock; seen counts how much of it earlier calls have
    // reported.
    const std::vector<Request> all = Requests();
    engine::List<std::string> asked;
    for (; seen < all.size(); ++seen)
        asked.push_back(engine::Files::Name(all[seen].target));
    // Requests on parallel connections arrive in no fixed order, so sorting makes the result
    // comparable. A file asked for twice appears twice.
    std::sort(asked.begin(), asked.end());
    return asked;
}

}
