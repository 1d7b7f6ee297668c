#include "startup/LogicSDKMng.h"

#include "bundles/SDKStreamABDownload.h"
#include "foundation/IOrvixUnLoad.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "reporting/Reporters.h"
#include "server/ABDownLoadManager.h"

namespace QuillbayTemplate {

void LogicSDKMng::Init()
{
    InitGameStartIndex(Launch().questionNum);
    LogicMainMng::Init();
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::UnloadOrvix, Bind(this, &LogicSDKMng::OrvixUnLoadHandler));
}

Task<> LogicSDKMng::LoadData()
{
    const std::string text = LoadCourseConfigFrom();
    if (text.empty()) {
        auto problem = std::make_shared<ErrorAssetUpData>();
        problem->errMessage = "解析课程配置失败！";
        ReportManager::instance().Report<ErrorReporter>(std::move(problem));
        co_return;
    }
    // A streamed lesson's text has only its questions; the rules are in what the server sent.
    const bool isStreamed = LessonData::instance().CurrentClassType == ClassType::Stream;
    const std::string& evaluation = isStreamed ? RemoteDataMgr::instance().RemoteJsonConfig : text;
    EvaluationMgr& groups = EvaluationMgr::instance();
    if (Launch().courseType == CourseType::Evaluation && groups.SetDataConfig(evaluation)) {
        if (isStreamed) {
            for (const auto& [id, group] : groups.TreeNodeList->TreeNodeDic)
                SDKStreamABDownload::LeaveOut(*group);
        }
        co_await LogicMng::LoadData();
    } else {
        SetAiContainer(ConfigParse::ParseJson(text, LessonData::instance().LessonConfigName()));
    }
    if (isStreamed && NowIndex()) // an evaluation may begin anew
        InitGameStartIndex(IndexAfterQuestion(Launch().questionNum));
}

std::string LogicSDKMng::LoadCourseConfigFrom()
{
    if (LessonData::instance().CurrentClassType == ClassType::Stream)
        return KiteResManager::Instance()->LoadConfig("Configs/JsonDataConfig");
    const std::string path = ABDataProxy::LocalLConfigPath();
    if (path.empty())
        QuillDebug::LogError("获取课程配置文件出错!");
    return Files::ReadText(path);
}

void LogicSDKMng::OrvixUnLoadHandler(EventParams)
{
    for (const auto& [name, logic] : LogicContainer) {
        if (auto* unloads = dynamic_cast<IOrvixUnLoad*>(logic.Get()))
            unloads->OrvixUnload();
    }
}

}
