#pragma once
#include "engine/core/Enum.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

using namespace engine;

NAMED_ENUM(ReportType, startDownLoad = 1, downLoadOver, doFirstQuestionOver, finish, gameStartLoad, gameLoadOver,
    gamePlaying, gameOver)

// Small marks of how far a pupil has come with a homework, sent at once and once only, when the server wants them. The
// last one also tells that the homework is done.
class DotReport : public GearLib::Singleton<DotReport> {
public:
    DotReport();
    static DotReport& Instance() { return instance(); }

    void ReportData(ReportType reportType, int gameQuestionNum = 0);
    static void InitData(const std::string& encodeParams, int appid, int startQuestionNum);
    void ReStart() { ReportData(ReportType::startDownLoad); }

private:
    int startQNum = 0; // the question that the lesson started with
    bool _firstIsOverSend = false;
};

}
