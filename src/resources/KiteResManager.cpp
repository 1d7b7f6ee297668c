#include "resources/KiteResManager.h"

#include "engine/net/Address.h"
#include "engine/storage/Files.h"
#include "foundation/Constants.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/ResConfig.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

FIELDS(KiteResManager, Object)
ALSO_NAMED(KiteResManager, EditorResManager, LiveEditorResManager, ClassInEditorResManager)

static std::string LastPart(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// The last component without its ending, so that a full path may be given, too.
static std::string PlainName(const std::string& path) { return Files::Stem(FileNameOf(path)); }

void KiteResManager::ReleaseAll(Ptr<BaseUI> screen)
{
    if (const Ptr<KiteResManager> manager = instance)
        manager->UnUseAllAssetByBaseUI(screen);
}

Ptr<Node> KiteResManager::LoadUiPrefab(const std::string& uiName)
{
    const Mode mode = GetCurrentFunData(false);
    if (mode.name == "Game" && mode.id > 0 && uiName.find('/') != uiName.npos) {
        if (const Ptr<Node> own = LoadGameObject(Format("Game/{0}/Ui/{1}", mode.id, LastPart(uiName))))
            return own;
    }
    // Evaluations and live classes have the current layout of each screen, which needs no folder.
    const bool isEvaluation = Launch().courseType == CourseType::Evaluation;
    const Ptr<Node> current = isEvaluation ? LoadGameObject("UI/" + LastPart(uiName)) : nullptr;
    return current ? current : LoadGameObject("UI/" + uiName);
}

Ptr<Node> KiteResManager::LoadGameUiPrefab(const std::string& uiName)
{
    const Mode mode = GetCurrentFunData(false);
    return LoadGameObject(mode.id > 0 ? Format("Game/{0}/Ui/{1}", mode.id, uiName) : uiName);
}

Ptr<Sprite> KiteResManager::LoadCommonSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    return LoadSprite(baseUI, "Common/" + PlainName(path), container);
}

Ptr<Sprite> KiteResManager::LoadCourseSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const bool isWhole = path.find('/') != path.npos && Resources::Load<Sprite>("Sprites/" + path);
    return LoadSprite(baseUI, isWhole ? path : "Course/" + PlainName(path), container);
}

Ptr<FigureData> KiteResManager::LoadSpine(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    const Mode mode = GetCurrentFunData(false);
    const bool isFun = mode.id > 0 && !mode.name.empty();
    return isFun ? Resources::Load<FigureData>(Format("{0}/{1}/{2}", mode.name, mode.id, path)) : nullptr;
}

std::string KiteResManager::GetDirByTemplateID(int templateId)
{
    for (const std::string& folder :
        Files::FoldersIn(Files::Join(Folders::Assets(), WebGLBundleConstant::DownLoadScenePath))) {
        const std::string name = Files::Name(folder);
        if (int id; ParseValue(name.substr(name.rfind('_') + 1), id) && id == templateId)
            return name;
    }
    QuillDebug::LogError("根据Id 获取不到模板对应的文件夹名称");
    return {};
}

std::string KiteResManager::ClassInPath(const std::string& typePath)
{
    static constexpr std::string_view shared = "QuillbayFoundation/Res";
    const bool isLive = Launch().courseType == CourseType::ClassIn;
    if (!isLive || typePath.find("SimplePrefab") == typePath.npos || typePath.find(shared) == typePath.npos)
        return typePath;
    const std::optional<int> id = GetFirstModeId();
    return id ? Replace(typePath, shared, Format("QuillbayFoundation/Function/{0}/Res", GetDirByTemplateID(*id)))
              : typePath;
}

Ptr<Node> KiteResManager::LoadSimplePrefab()
{
    return LoadGameObject(std::string("UI/") + ResourcesConstants::SimpleUiPath);
}
Ptr<Node> KiteResManager::LoadProgressPrefab()
{
    return LoadGameObject(std::string("UI/") + ResourcesConstants::ProgressUiPath);
}

Ptr<Sprite> KiteResManager::LoadTextBgSprite(Ptr<BaseUI> baseUI, const std::string& text, Ptr<Component> container)
{
    using namespace ResourcesConstants;
    return instance->LoadCommonSprite(baseUI, Length(text) > 1 ? NormalMoreTextBg : NormalSingleTextBg, container);
}

Ptr<Sprite> KiteResManager::LoadTextSelectBgSprite(
    Ptr<BaseUI> baseUI, const std::string& text, Ptr<Component> container)
{
    using namespace ResourcesConstants;
    return instance->LoadCommonSprite(baseUI, Length(text) > 1 ? SelectMoreTextBg : SelectedSingleTextBg, container);
}

Ptr<Sprite> KiteResManager::LoadSentenceSelectBgSprite(Ptr<BaseUI> baseUI, bool isSelected, Ptr<Component> container)
{
    using namespace ResourcesConstants;
    return instance->LoadCommonSprite(baseUI, isSelected ? SelectSentenceBg : NormalSentenceBg, container);
}

void KiteResManager::RecordResource(Shared<ResConfig> s)
{
    const std::string fileName = s->FileName + s->FileExtension;
    Register(fileName, std::move(s));
}

void KiteResManager::Register(const std::string& fileName, Shared<ResConfig> s)
{
    if (instance && !instance->ResConfigs.Contains(fileName))
        instance->ResConfigs[fileName] = std::move(s);
}

Ptr<Sprite> KiteResManager::GetSprite(const std::string& fileName) const
{
    const Shared<ResConfig> record = ResConfigs.ValueOr(fileName);
    if (!record)
        return nullptr;
    if (!record->Sp && record->texture) {
        record->Sp = Make<Sprite>(std::move(record->texture));
        record->Sp->name = record->FileName;
    }
    return record->Sp;
}

void KiteResManager::Forget(const std::string& fileName)
{
    if (instance)
        instance->ResConfigs.Remove(fileName);
}

void KiteResManager::ClearResConfig()
{
    QuillDebug::Log("ClearResConfig------------");
    if (instance)
        instance->ResConfigs.Clear();
}

}
