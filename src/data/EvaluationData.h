#pragma once
#include "data/RemoteLesson.h"

// An evaluation is a tree: each node is a group of questions, and its rules tell where the pupil goes after a question.
namespace QuillbayTemplate {

// Where a rule leads.
struct JumpWay : Record {
    HAS_FIELDS
    std::optional<int> subJumpType; // the kind of place
    std::optional<int64_t> multipathId; // a node
    std::optional<int> questionNum;
    std::optional<int64_t> questionId;
    std::optional<int> resultId;
};

// ---- The rule after a question; by itself it leads to the next one

struct JumpQuestionDataBase : Record {
    HAS_FIELDS
    std::optional<int> questionNum; // the question, in its node
    std::string jumpType;

    static constexpr int byScore = 2; // the model of nodes that only count
    static const char* GetRealClassName(const Json& json, int questionModel);
    static Shared<JumpQuestionDataBase> GetQuestionDataRemote(const Json& json, int questionModel, const Place& place);
};

struct JumpQuestionNext : JumpQuestionDataBase {
    HAS_FIELDS
};

struct OptionJumpData : Record {
    HAS_FIELDS
    std::optional<int> optionNum;
    Shared<JumpWay> jumpWay;
};

struct JumpToOptionNext : JumpQuestionDataBase {
    HAS_FIELDS
    List<Shared<OptionJumpData>> option;
};

struct JumpResult : JumpQuestionDataBase {
    HAS_FIELDS
    Shared<JumpWay> jumpWay;
};

struct JumpScoreNum : JumpQuestionDataBase {
    HAS_FIELDS
    int correctScore = 0, errorScore = 0;
};

// ---- The rules of a node

// Where a score in this range leads.
struct JumpResultData : Record {
    HAS_FIELDS
    std::optional<int> minVal, maxVal;
    int JumpType = 0;
    Shared<QuillbayTemplate::JumpWay> jumpWay;
};

struct MultipathConfig : Record {
    HAS_FIELDS
    std::optional<int> questionModel;
    List<Shared<JumpQuestionDataBase>> questions;
    List<Shared<JumpResultData>> results;

    static Shared<MultipathConfig> Read(const Json& json, const Place& place);
};

// ---- The evaluation, as the server describes it

struct QuesionTreeData : Record {
    HAS_FIELDS
    std::optional<int64_t> id, pid; // pid: the node above
    std::string name;
    std::optional<int> questionModel;
    Shared<MultipathConfig> multipathConfig;
    std::optional<int> sortNum, levelNum;
    List<Shared<QuestionRemoteBaseData>> questionDataResources;

    static Shared<QuesionTreeData> Read(const Json& json, const Place& place);
};

struct EvajS : Record {
    HAS_FIELDS
};

struct EvaluationResult : Record {
    HAS_FIELDS
    std::optional<int64_t> id;
    std::optional<int> minVal, maxVal;
    std::string resultName, resultText;
    std::optional<int> hasGradingPos;
    std::string coursePath, courseName;
};

struct EvaluationRemoteData : Record {
    HAS_FIELDS
    std::optional<int> evaluationType; // QuillbayConstant::EvaluationType
    Shared<SdkGameRunConfig> resourcesFrontConfig = std::make_shared<SdkGameRunConfig>();
    std::optional<int> hasGuidePage;
    Shared<GuidePageConfig> guidePageConfig;
    std::optional<int> isMultipath;
    std::string traceId;
    std::optional<int64_t> evaluationId;
    List<Shared<QuesionTreeData>> pathTree;
    List<Shared<EvaluationResult>> evaluationResult;
    List<Shared<ResSingleSceneData>> sceneInfo;
    List<Shared<SceneBundleData>> sceneBundles;
    List<Shared<TemplateTypeBundleData>> templateTypeBundles;
    Map<std::string, Shared<HomeWorkFontData>> fontBundles;
};

// ---- The same, as it is played

struct TreeItemData : Record {
    HAS_FIELDS
    int64_t id = 0;
    int64_t pid = 0; // of the node above
    std::string name;
    int questionModel = 0;
    int sortNum = 0; // among its siblings
    std::optional<int> levelNum;
};

// By node.
struct TreeNodeList {
    Map<int64_t, Shared<QuillAIContainer>> TreeNodeDic;
    Map<int64_t, Shared<MultipathConfig>> JumpQuestionDic;
    List<Shared<TreeItemData>> TreeItemDataList;
    List<Shared<QuillbayTemplate::EvaluationResult>> EvaluationResult;
    Map<int64_t, Map<int, std::vector<bool>>> TreeNodeQuestionScoreDic; // right or wrong, by question number
};

// What the reports tell of it.
struct EvaRemoteData : Record {
    HAS_FIELDS
    int evaluationType = 0; // QuillbayConstant::EvaluationType
    int isMultipath = 0;
    std::string traceId;
    int64_t evaluationId = 0;
    int businessLanguage = 0;
    std::string bizTitle;
    int64_t lessonId = 0;
};

}
