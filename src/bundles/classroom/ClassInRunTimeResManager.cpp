#include "bundles/classroom/ClassInRunTimeResManager.h"

#include "bundles/BundleUtils.h"
#include "data/ClassInData.h"
#include "data/LessonConfig.h"
#include "engine/scene/Templates.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "screens/stack/UIBaseManager.h"
#include "server/ResConfig.h"

namespace QuillbayTemplate {

FIELDS(ClassInRunTimeResManager, WebGLBundleManager)

static Shared<DataBase> CurrentQuestion()
{
    const Shared<QuillAIBase> entry = ClassInRunTimeResManager::GetCurrentData();
    return entry ? entry->Data : nullptr;
}

// ---- Folders

std::string ClassInRunTimeResManager::BundleFullLocalPath()
{
    QuillDebug::Log("缓存路径---  " + Folders::Cache());
    const AppParams& launch = Launch();
    return Folders::Cache()
        + (launch.courseType == CourseType::ClassIn
                ? Format("/{0}", launch.questionNum)
                : Format("/{0}/AppID{1}/Lesson{2}", launch.courseType, launch.appId, launch.serialNumber));
}

std::string ClassInRunTimeResManager::SceneBundleMiddleLocalPath(int64_t sceneId)
{
    if (sceneId != -1)
        return Format("/theme/{0}", sceneId);
    if (const Shared<DataBase> question = CurrentQuestion())
        return "/theme/" + question->GetSceneId();
    QuillDebug::Log("当前题不是课中类型。加载不到资源");
    return {};
}

std::string ClassInRunTimeResManager::TemplateBundleLocalPath(const std::string& dirName)
{
    if (Trim(dirName).empty())
        return "/template";
    if (CurrentQuestion())
        return "/template/" + dirName;
    QuillDebug::Log("当前题不是课中类型。加载不到资源");
    return {};
}

void ClassInRunTimeResManager::ReadList(const std::string& archive)
{
    const std::string file = WebGLAssetBundleLoader::GetBundlePathFromName(archive) + "-resConfig.json";
    if (const auto list = BundleUtils::ReadLocalResourceConfigData(file); list && !_templateTypeDir.Contains(archive))
        _templateTypeDir[archive] = list->BundleResDatas;
}

void ClassInRunTimeResManager::InitTemplateBundlePath()
{
    if (const Shared<DataBase> question = CurrentQuestion())
        ReadList(Format("t-{0}-{1}", question->GetTemplateType(), question->GetPanelType()));
}

void ClassInRunTimeResManager::InitSceneBundlePath()
{
    if (const Shared<DataBase> question = CurrentQuestion())
        ReadList("s-" + question->GetSceneId());
}

// "t/1/4/sprites/star", or "s/35/sprites/farm" for "s/farm"; the path itself while no question plays.
std::string ClassInRunTimeResManager::CombinePath(const std::string& path, const char* kind)
{
    const Shared<DataBase> question = CurrentQuestion();
    if (!question)
        return path;
    return path.starts_with("s/")
        ? Format("s/{0}/{1}/{2}", question->GetSceneId(), kind, path.substr(2))
        : Format("t/{0}/{1}/{2}/{3}", question->GetTemplateType(), question->GetPanelType(), kind, path);
}

template<class T>
static Ptr<T> Load(const Ptr<BaseUI>& baseUI, const std::string& path, const Ptr<Component>& container)
{
    return WebGLAssetBundleLoader::instance().LoadAssetInBundle<T>(baseUI, path, container);
}

// ---- Loading

Ptr<Sprite> ClassInRunTimeResManager::LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty())
        return nullptr;
    const Ptr<Sprite> recorded = GetSprite(Files::Name(path) + ".png");
    return recorded ? recorded : Load<Sprite>(baseUI, CombinePath(path, "sprites"), container);
}

Ptr<AudioClip> ClassInRunTimeResManager::LoadAudioClip(
    Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty()) {
        QuillDebug::Log("加载的声音资源路径为空");
        return nullptr;
    }
    const std::string name = Files::Name(path);
    QuillDebug::Log("LoadAudioClip---------------------" + name);
    if (const Shared<ResConfig> record = GetResource(name + ".mp3")) {
        QuillDebug::Log("LoadAudioClip---------------------声音文件存在");
        QuillDebug::Log(record->Ac ? record->Ac->name : "");
        return record->Ac;
    }
    QuillDebug::Log("LoadAudioClip---------------------从bundle中加载声音");
    const Ptr<AudioClip> clip = Load<AudioClip>(baseUI, CombinePath(Replace(path, "Common/", ""), "audio"), container);
    QuillDebug::Log("LoadAudioClip---------------------加载到声音：" + (clip ? clip->name : ""));
    return clip;
}

Ptr<AudioClip> ClassInRunTimeResManager::LoadSceneAudio(
    Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty())
        return nullptr;
    QuillDebug::Log("LoadSceneAudio-------" + path);
    return LoadAudioClip(baseUI, "s/" + path, container);
}

Ptr<Node> ClassInRunTimeResManager::LoadGameObject(const std::string& path, Ptr<Component> container)
{
    QuillDebug::Log("加载预设  --  " + path);
    const Ptr<Template> found = Load<Template>(UIBaseManager::Instance(), CombinePath(path, "ui"), container);
    return found ? Ptr<Node>(found->root) : nullptr;
}

std::string ClassInRunTimeResManager::LoadConfig(const std::string& path)
{
    const std::string file = Files::Join(BundleFullLocalPath(), path + ".txt");
    QuillDebug::Log("加载路径  --  " + file);
    if (IsPlainPath(path) && Files::Exists(file))
        return Files::ReadText(file);
    if (const Shared<ResConfig> record = GetResource(path + ".txt")) {
        QuillDebug::Log("流数据文本  --  " + record->FileContent);
        return record->FileContent;
    }
    const Ptr<TextAsset> packaged = Resources::Load<TextAsset>(path);
    return packaged ? packaged->text : "";
}

Ptr<Sprite> ClassInRunTimeResManager::LoadSvgSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    return GetSprite(Files::Name(path) + ".svg");
}

Ptr<FigureData> ClassInRunTimeResManager::LoadSpine(
    Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    return Load<FigureData>(baseUI, CombinePath(path, "spine"), container);
}

void ClassInRunTimeResManager::RecordResource(
    const std::string& fileName, Shared<ResConfig> s, Shared<DataRemote> remoteData)
{
    if (!remoteData)
        return KiteResManager::RecordResource(fileName, s);
    const int64_t question = Launch().IsPreView ? Launch().questionNum : remoteData->GetQuestionId();
    const std::string file = Format("{0}/{1}/{2}", Folders::Cache(), question, s->FileName);
    QuillDebug::Log(Format("RecordResource fileName = {0}，savePtah = {1}", fileName, file));
    if (IsPlainPath(s->FileName))
        Files::Write(file, s->FileContent);
}

}
