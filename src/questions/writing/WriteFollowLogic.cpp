#include "questions/writing/WriteFollowLogic.h"

#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(WriteFollowLogic, SimpleBaseLogic)
FIELDS(WriteFollowLogic::LineData, Record, IsRight)

void WriteFollowLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    InitData();
    OpenUI(data);
}

void WriteFollowLogic::InitData()
{
    _writeFollowReport = Make<WriteFollowReport>();
    _writeFollowReport->StartGame();
    writeData.clear();
    _clickNum = 0;
}

bool WriteFollowLogic::CheckResult(Shared<OptionData>)
{
    ReportData();
    return true;
}

void WriteFollowLogic::SetWriteData(int lineIndex, bool isRight)
{
    QuillDebug::Log("-----SetWriteData------");
    writeData.resize(std::max(writeData.size(), size_t(lineIndex) + 1));
    writeData[lineIndex].emplace_back(isRight);
}

void WriteFollowLogic::SetClickNum()
{
    QuillDebug::Log("-----SetClickNum------");
    ++_clickNum;
}

// ---- Reports

void WriteFollowLogic::ReportAnswer()
{
    _writeFollowReport->SetData(*CurrentData, *this);
    _writeFollowReport->AddSendData();
}

std::string WriteFollowLogic::GetReportCommitContent() { return CurrentData->OptionDataList[0]->Option; }

std::string WriteFollowLogic::GetReportPicPath()
{
    return CurrentData ? CurrentData->GetPicName(CurrentData->QuestionImage) : "";
}

Map<std::string, std::string> WriteFollowLogic::GetSimpleExtra()
{
    return { { "cnt", ReportedCount(_clickNum) }, { "errCnt", "0" } };
}

}
