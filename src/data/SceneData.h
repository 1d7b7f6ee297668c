#pragma once
#include "data/Constants.h"
#include "engine/core/Fields.h"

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
    std::shared_ptr<SceneConfig> sceneConfig; // ask GetSceneConfig
    std::shared_ptr<GameTemplateBaseInfo> gameTemplateInfo;
    std::string JsonData; // what it was read from

    virtual std::shared_ptr<SceneConfig> GetSceneConfig() const { return sceneConfig; }
    std::string GetBgName() const; // the picture's name, without folder and ending

    static std::shared_ptr<ResSingleSceneData> Read(const Json& json, const Place& place);
};

struct GameSceneInfo : ResSingleSceneData {
    HAS_FIELDS
    std::shared_ptr<GameSceneConfig> sceneConfig;
    std::shared_ptr<SceneConfig> GetSceneConfig() const override { return sceneConfig; }
};
using GameRunSceneInfo = GameSceneInfo;
using GameBareelSceneInfo = GameSceneInfo;
using GameBulletSceneInfo = GameSceneInfo;

struct RebotSceneInfo : ResSingleSceneData {
    HAS_FIELDS
    std::shared_ptr<DragRebotSortSceneInfo> sceneConfig;
    std::shared_ptr<SceneConfig> GetSceneConfig() const override { return sceneConfig; }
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
    std::shared_ptr<SceneConfig> sceneConfig;
    std::string gameTemplateId, picUrl;
    int status = 0;
    std::string createTime, updateTime, operatorUserName;
    int operatorUserId = 0;
    std::shared_ptr<GameTemplateInfo> gameTemplateInfo;
};

// The answer to a search for scenes.
struct ResClassInSearchRes : Record {
    HAS_FIELDS
    List<std::shared_ptr<ResSingleSceneData>> scenes;
};

// The page that guides a pupil into an evaluation.
struct GuidePageConfig : Record {
    HAS_FIELDS
    std::string bgImgUrl, playAudioUrl, showText;
};

}
