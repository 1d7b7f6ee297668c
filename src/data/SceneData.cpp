/*
 * Reads scenes into the class that fits their game and lists the files they need. Read finds the
 * template type, has Utils name the class and creates the object from it. GetBgName and the
 * resource lists then go through GetSceneConfig, so that a game's own config is used and not the
 * base field of the same name. The derived GetResList methods start from their base's list and add
 * to it.
 */
#include "data/SceneData.h"

#include "data/ResourceNames.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"

namespace QuillbayTemplate {

FIELDS(SceneConfig, Record, picUrl, errorAudio, rightAudio)
FIELDS(GameSceneConfig, SceneConfig, BGM)
ALSO_NAMED(GameSceneConfig, GameRunSceneConfig, GameBareelSceneConfig, GameBulletSceneConfig)
FIELDS(DragSortSceneConfig, SceneConfig)
FIELDS(DragRebotSortSceneInfo, DragSortSceneConfig, GuideImage, GuideMsgImage, PlayStartBtn)
FIELDS(GameTemplateBaseInfo, Record, id, name, questionType, templateType)
FIELDS(ResSingleSceneData, Record, id, name, gameTemplateId, sceneConfig, gameTemplateInfo)
FIELDS(GameSceneInfo, ResSingleSceneData, sceneConfig)
ALSO_NAMED(GameSceneInfo, GameRunSceneInfo, GameBareelSceneInfo, GameBulletSceneInfo)
FIELDS(RebotSceneInfo, ResSingleSceneData, sceneConfig)
FIELDS(GameTemplateInfo, Record, id, name, picUrl, descTxt, questionType, templateType, courseTypeIds, subjectTypeIds,
    knowledgePointTxts, abilityTxts, componentConfigObj, themeConfigObj, defaultQuestionId, status, createTime,
    updateTime, operatorUserName, operatorUserId, sceneList, defaultQuestionPreUrl)
FIELDS(SceneInfo, Record, id, name, sceneConfig, gameTemplateId, picUrl, status, createTime, updateTime,
    operatorUserName, operatorUserId, gameTemplateInfo)
FIELDS(EBaseResponseData, Record)
FIELDS(ResClassInSearchRes, EBaseResponseData, scenes)
FIELDS(GuidePageConfig, Record, bgImgUrl, playAudioUrl, showText)

List<std::string> SceneConfig::GetResList() const { return ResourceNames::Filled({ picUrl, errorAudio, rightAudio }); }

// The music is added only where it is not yet in the list, so a file that is also one of the
// scene's sounds is named once.
List<std::string> GameSceneConfig::GetResList() const
{
    List<std::string> names = SceneConfig::GetResList();
    if (!names.Contains(BGM))
        names.push_back(BGM);
    return names;
}

List<std::string> DragSortSceneConfig::GetResList() const
{
    List<std::string> names = SceneConfig::GetResList();
    names.insert(names.end(), { rightAudio, errorAudio });
    return names;
}

List<std::string> DragRebotSortSceneInfo::GetResList() const
{
    List<std::string> names = DragSortSceneConfig::GetResList();
    names.insert(names.end(), { GuideImage, GuideMsgImage, PlayStartBtn });
    return names;
}

// A scene without a config gives empty text; a picture forest.png gives forest.
std::string ResSingleSceneData::GetBgName() const
{
    const Shared<SceneConfig> config = GetSceneConfig();
    return config ? Files::Stem(config->picUrl) : "";
}

// The type is looked up in the raw JSON first, because the class must be known before the object
// can be made. Without a gameTemplateInfo the type stays 0.
Shared<ResSingleSceneData> ResSingleSceneData::Read(const Json& json, const Place& place)
{
    int type = 0;
    if (const Json* info = FindMember(json, "gameTemplateInfo"))
        ParseValue(TextOf(*info, "templateType"), type);
    const Shared<ResSingleSceneData> scene
        = CreateObject<ResSingleSceneData>(Utils::GetSceneInfoClsName(type), json, place);
    // JsonData is not among the scene's fields, so it has to be set here.
    scene->JsonData = json.dump();
    return scene;
}

std::string Utils::GetSceneInfoClsName(int id)
{
    using QuillbayConstant::TemplateType;
    // Racing and search games share the scene class of the running game. The three game names are
    // aliases of GameSceneInfo, so they lead to the same fields. A type that is not listed gets
    // ResSingleSceneData, whose config has no music.
    static const Map<TemplateType, const char*> games { { TemplateType::GameBareel, "GameBareelSceneInfo" },
        { TemplateType::GameRun, "GameRunSceneInfo" }, { TemplateType::RacingCar, "GameRunSceneInfo" },
        { TemplateType::GameBullet, "GameBulletSceneInfo" }, { TemplateType::GameSearch, "GameRunSceneInfo" } };
    return "QuillbayTemplate." + std::string(games.ValueOr(TemplateType(id), "ResSingleSceneData"));
}

// This knows a single game: RacingCar gives the plain class here but GameRunSceneInfo in
// Utils::GetSceneInfoClsName, so the two cannot stand in for each other.
std::string GainResourcesTool::GetSceneInfoClassNameByTemplateType(int templateType)
{
    const bool isRace = templateType == int(QuillbayConstant::TemplateType::GameRun);
    return isRace ? "QuillbayTemplate.GameRunSceneInfo" : "QuillbayTemplate.ResSingleSceneData";
}

// The JSON must contain a gameTemplateInfo, since the type is taken from there.
std::string GainResourcesTool::GetDataClsName(const std::string& json)
{
    return GetSceneInfoClassNameByTemplateType(ReadRecord<SceneInfo>(json, "a scene")->gameTemplateInfo->templateType);
}

}
