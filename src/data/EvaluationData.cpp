/*
 * Turns the server's description of an evaluation into typed records. The class of a rule depends
 * on its jumpType and on the model of its node, so rules can only be made once the plain fields
 * are known. QuesionTreeData::Read passes the node's model down where the rules name none, and
 * MultipathConfig::Read then has JumpQuestionDataBase pick the class of each rule.
 */
#include "data/EvaluationData.h"

#include "engine/core/Json.h"

namespace QuillbayTemplate {

FIELDS(JumpWay, Record, subJumpType, multipathId, questionNum, questionId, resultId)
FIELDS(JumpQuestionDataBase, Record, questionNum, jumpType)
FIELDS(JumpQuestionNext, JumpQuestionDataBase)
FIELDS(OptionJumpData, Record, optionNum, jumpWay)
FIELDS(JumpToOptionNext, JumpQuestionDataBase, option)
FIELDS(JumpResult, JumpQuestionDataBase, jumpWay)
FIELDS(JumpScoreNum, JumpQuestionDataBase, correctScore, errorScore)
FIELDS(JumpResultData, Record, minVal, maxVal, JumpType, jumpWay)
FIELDS(MultipathConfig, Record, questionModel, questions, results)
FIELDS(QuesionTreeData, Record, id, pid, name, questionModel, multipathConfig, sortNum, levelNum, questionDataResources)
FIELDS(EvajS, Record)
FIELDS(EvaluationResult, Record, id, minVal, maxVal, resultName, resultText, hasGradingPos, coursePath, courseName)
FIELDS(EvaluationRemoteData, Record, evaluationType, resourcesFrontConfig, hasGuidePage, guidePageConfig, isMultipath,
    traceId, evaluationId, pathTree, evaluationResult, sceneInfo, sceneBundles, templateTypeBundles, fontBundles)
FIELDS(TreeItemData, Record, id, pid, name, questionModel, sortNum, levelNum)
FIELDS(EvaRemoteData, Record, evaluationType, isMultipath, traceId, evaluationId, businessLanguage, bizTitle, lessonId)

const char* JumpQuestionDataBase::GetRealClassName(const Json& json, int questionModel)
{
    // Under model 2 jumpType is ignored: a rule with jumpType "1" still becomes a JumpScoreNum.
    // Under other models an unknown type ends there too.
    const std::string type = questionModel == byScore ? "" : TextOf(json, "jumpType");
    return type == "1" ? "JumpQuestionNext"
        : type == "2"  ? "JumpToOptionNext"
        : type == "3"  ? "JumpResult"
                       : "JumpScoreNum";
}

Shared<JumpQuestionDataBase> JumpQuestionDataBase::GetQuestionDataRemote(
    const Json& json, int questionModel, const Place& place)
{
    return CreateObject<JumpQuestionDataBase>(GetRealClassName(json, questionModel), json, place);
}

// Rules that do not name their model have the node's, which matters where it only counts.
Shared<QuesionTreeData> QuesionTreeData::Read(const Json& json, const Place& place)
{
    const auto node = std::make_shared<QuesionTreeData>();
    ReadFields(*node, json, place);
    constexpr int byScore = JumpQuestionDataBase::byScore;
    // Without a model MultipathConfig::Read falls back on 0 and goes by jumpType, so a rule with
    // "1" would become a JumpQuestionNext, which has no scores.
    if (node->questionModel == byScore && node->multipathConfig && !node->multipathConfig->questionModel) {
        // A config was read, so the member exists. It is copied because json is const.
        Json rules = *FindMember(json, "multipathConfig");
        rules["questionModel"] = byScore;
        node->multipathConfig = MultipathConfig::Read(rules, { &place, "multipathConfig" });
    }
    return node;
}

// The model of the node decides what its rules are.
Shared<MultipathConfig> MultipathConfig::Read(const Json& json, const Place& place)
{
    const auto config = std::make_shared<MultipathConfig>();
    ReadFields(*config, json, place);
    // Drops what ReadFields may have put there, so that only rules made below remain.
    config->questions.clear();
    const Json* rules = FindMember(json, "questions");
    const Place list { &place, "questions" };
    // Entries that are no objects are skipped, so a rule's index in the list can be lower than i,
    // its index in the JSON.
    for (size_t i = 0; rules && rules->is_array() && i < rules->size(); ++i) {
        const Json& rule = (*rules)[i];
        if (rule.is_object())
            config->questions.push_back(
                JumpQuestionDataBase::GetQuestionDataRemote(rule, config->questionModel.value_or(0), { &list, {}, i }));
    }
    return config;
}

}
