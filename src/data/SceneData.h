#pragma once
#include "engine/core/Fields.h"
#include "foundation/Constants.h"

// A scene is the themed setting of a question: its background, its sounds for right and wrong, a game's music.
namespace QuillbayTemplate {

struct SceneConfig : Record {
    HAS_FIELDS
    std::string picUrl; // full addresses
    std::string errorAudio;
    std::string rightAudio;

    virtual List<std::string> GetResList() const;
};

struct GameSceneConfig : SceneConfig {
    HAS_FIELDS
    std::string BGM;

    List<std::string> GetResList() const override;
};

using GameRunSceneConfig = GameSceneConfig;
using GameBareelSceneConfig = GameSceneConfig;
using GameBulletSceneConfig = GameSceneConfig;

struct DragSortSceneConfig : SceneConfig {
    HAS_FIELDS
    List<std::string> GetResList() const override;
};

struct DragRebotSortSceneInfo : DragSortSceneConfig {
    HAS_FIELDS
    std::string GuideImage;
    std::string GuideMsgImage;
    std::string PlayStartBtn;

    List<std::string> GetResList() const override;
};

struct GameTemplateBaseInfo : Record {
    HAS_FIELDS
    int id = 0;
    std::string name;
    int questionType = 0;
    int templateType = 0;
};

// The scene as lessons describe it. One of a game is read as the game's.
struct ResSingleSceneData : Record {
    HAS_FIELDS
    int64_t id = 0;
    std::string name;
    int64_t gameTemplateId = 0;
    Shared<SceneConfig> sceneConfig; // ask GetSceneConfig
    Shared<GameTemplateBaseInfo> gameTemplateInfo;
    std::string JsonData; // what it was read from

    virtual Shared<SceneConfig> GetSceneConfig() const { return sceneConfig; }
    std::string GetBgName() const; // the picture's name, without folder and ending

    static Shared<ResSingleSceneData> Read(const Json& json, const Place& place);
};

struct GameSceneInfo : ResSingleSceneData {
    HAS_FIELDS
    Shared<GameSceneConfig> sceneConfig;
    Shared<SceneConfig> GetSceneConfig() const override { return sceneConfig; }
};
using GameRunSceneInfo = GameSceneInfo;
using GameBareelSceneInfo = GameSceneInfo;
using GameBulletSceneInfo = GameSceneInfo;

struct RebotSceneInfo : ResSingleSceneData {
    HAS_FIELDS
    Shared<DragRebotSortSceneInfo> sceneConfig;
    Shared<SceneConfig> GetSceneConfig() const override { return sceneConfig; }
};

// The same things as the content service describes them in full.
struct GameTemplateInfo : Record {
    HAS_FIELDS
    int id = 0;
    std::string name, picUrl, descTxt;
    int questionType = 0, templateType = 0;
    std::string courseTypeIds, subjectTypeIds, knowledgePointTxts, abilityTxts;
    JsonText componentConfigObj, themeConfigObj;
    int defaultQuestionId = 0, status = 0;
    std::string createTime, updateTime, operatorUserName;
    int operatorUserId = 0;
    JsonText sceneList;
    std::string defaultQuestionPreUrl;
};

struct SceneInfo : Record {
    HAS_FIELDS
    int id = 0;
    std::string name;
    Shared<SceneConfig> sceneConfig;
    std::string gameTemplateId, picUrl;
    int status = 0;
    std::string createTime, updateTime, operatorUserName;
    int operatorUserId = 0;
    Shared<GameTemplateInfo> gameTemplateInfo;
};

// Which class describes a scene, by the kind of its game; full names.
namespace Utils {
std::string GetSceneInfoClsName(int id);
}
namespace GainResourcesTool {
std::string GetSceneInfoClassNameByTemplateType(int templateType);
std::string GetDataClsName(const std::string& json); // of a SceneInfo
inline List<std::string> GetResList(const ResSingleSceneData& sceneInfoData)
{
    return sceneInfoData.GetSceneConfig()->GetResList();
}
}

// What a server answers, read as the kind of answer that it is.
struct EBaseResponseData : Record {
    HAS_FIELDS
    template<class T>
    static Shared<T> CreateData(std::string_view json)
    {
        return T().template CreateObj<T>(json);
    }
    template<class T>
    Shared<T> CreateObj(std::string_view json) const
    {
        return ReadRecord<T>(json);
    }
};

// The answer to a search for scenes.
struct ResClassInSearchRes : EBaseResponseData {
    HAS_FIELDS
    List<Shared<ResSingleSceneData>> scenes;
};

// The page that guides a pupil into an evaluation.
struct GuidePageConfig : Record {
    HAS_FIELDS
    std::string bgImgUrl, playAudioUrl, showText;
};

}
