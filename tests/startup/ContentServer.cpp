#include "startup/ContentServer.h"

#include "engine/core/Crypto.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

namespace engine {

namespace fs = std::filesystem;

static const std::string packaged = Folders::Assets();
static std::string Ball()
{
    Pixels picture(300, 300);
    std::fill(picture.data.begin(), picture.data.end(), 180);
    return std::string(AsText(EncodePng(picture)));
}

// An archive with one file.
static std::string Zip(const std::string& name, std::string_view content, const std::string& label = {})
{
    const std::string place = fs::temp_directory_path() / ("content-server-" + ToText(getpid()));
    ArchiveWriter archive(place);
    if (!label.empty())
        archive.Add("bundle.json", AsBytes(label));
    archive.Add(name, AsBytes(content));
    archive.Finish();
    const std::string zip = Files::ReadText(place);
    Files::Delete(place);
    return zip;
}

void ContentServer::BeKind()
{
    Start();
    Answer([](const Request& request) {
        return request.method == "GET" ? Reply { .status = 404 } : Reply { .body = R"({"code":200,"data":null})" };
    });
    const std::string pictures = R"({"name":"sprites-course","folders":["Sprites/Course"]})";
    files["pictures.zip"] = Zip("sprites-course", Zip("Sprites/Course/ball.png", Ball(), pictures));
    files["Lesson700"] = Files::ReadText(packaged + "/AssetsBundle/Android/Manifest");
    SetFile("Lesson700Config.txt", R"({"CourseName":"U1L700","WorkList":[{"Data":{
        "DataClassName":"DataSingleSelect","LogicClassName":"SingleLogic","PrefabName":"SimplePrefab/SinglePictureUI",
        "QType":"1","PanelType":"4","Question":"哪一个？","ConfigAnswer":"a","OptionDataList":[
        {"Option":"a","PicName":"ball"},{"Option":"b","PicName":"cat"},{"Option":"c","PicName":"dog"}]}}]})");
}

void ContentServer::LieAndDawdle()
{
    Answer("/Lesson700ResourceConfig.json", { .body = Replace(list, "\"Size\":", "\"Size\":9"), .delay = 0.3s });
}

void ContentServer::SetFile(const std::string& name, std::string content)
{
    files[name] = std::move(content);
    Describe();
}

void ContentServer::Announce(const std::string& more)
{
    announced = more;
    Describe();
}

void ContentServer::Describe()
{
    std::string archives, stored, resources;
    for (const auto& [name, content] : files) {
        Answer("/" + name, { .body = content });
        const char* comma = stored.empty() ? "" : ",";
        const std::string rest
            = Format(R"("SourceID":"{0}","Size":{1}})", ToHex(Md5(AsBytes(content))), content.size());
        archives += Format(R"({0}{"ResName":"{1}",{2})", comma, name, rest);
        stored += Format(R"({0}{"ResName":"{1}",{2})", comma, name == "pictures.zip" ? "sprites-course" : name, rest);
        resources += Format(R"({0}{"sourceName":"{1}","sourceUrl":"{2}"})", comma, name, Url("/" + name));
    }
    list = Format(R"({"ResDatas":[{0}],"BundleResDatas":[{1}]})", archives, stored);
    Answer("/Lesson700ResourceConfig.json", { .body = list });
    Answer("/contentManager/content/resource",
        { .body
            = Format(R"({"code":200,"data":{"configResources":[{"sourceName":"Lesson700ResourceConfig.json",)"
                     R"("sourceUrl":"{0}"}],"contentResources":[{1}],"resourcesFrontConfig":{"downloadTimeOut":1000,)"
                     R"("tryErrorNumber":1,"xfVoiceOnOff":false}{2}{3}}})",
                Url("/Lesson700ResourceConfig.json"), resources, announced.empty() ? "" : ",", announced) });
}

void ContentServer::Install(const fs::path& folder, const std::string& streaming)
{
    const std::string question = "/contentManager/question/data/query";
    if (streaming.empty())
        Answer(question, { .body = R"({"code":404})" });
    else
        Answer(question, { .status = 307, .headers = { "Location: " + streaming + question } });
    const fs::path assets = folder / "courseware!assets";
    if (fs::create_directories(assets)) {
        for (const auto& entry : fs::directory_iterator(packaged))
            fs::create_symlink(entry.path(), assets / entry.path().filename());
    }
    // Takes the place of a link to the deployment's own; it isn't written through that.
    Files::Write((assets / "gameconfig").string(),
        Format(R"({"Version":"1.0","SdkServerConfig":{"down_release_url":"{0}"},)"
               R"("SdkReportConfig":{"release_url":"{0}"}})",
            Url("")));
}

size_t ContentServer::CountOf(std::string_view path) const
{
    const std::vector<Request> all = Requests();
    return size_t(std::count_if(all.begin(), all.end(),
        [path](const Request& request) { return request.target.substr(0, request.target.find('?')) == path; }));
}

}
