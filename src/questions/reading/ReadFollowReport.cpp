// What is reported of reading aloud.
#include "app/NativeBridge.h"
#include "engine/core/Clock.h"
#include "foundation/SecurityUtil.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "launch/SDKReportData.h"
#include "questions/reading/ReadFollowLogic.h"
#include "reporting/DataReportManager.h"
#include "reporting/PreviewDataReport.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

using QuillbayConstant::ReadFollowType;

static std::string Encoded(const VoiceResultData& result)
{
    return result.VoiceData ? Base64Helper::EncodeBase64(result.VoiceData->XmlStr) : "";
}

// The reading with the highest score, the later one of equals; the first while there is none.
static size_t BestOf(const List<Shared<VoiceResultData>>& results)
{
    size_t best = 0;
    float highest = -1;
    for (size_t reading = results.size(); reading-- > 0;) {
        if (results[reading]->TotalScore > highest) {
            highest = results[reading]->TotalScore;
            best = reading;
        }
    }
    return best;
}

// ---- Sending

void ReadFollowLogic::SendXfReportData()
{
    QuillDebug::Log("语音 上传数据");
    if (XVoice::IsUseOffLine())
        ReportXfQuestionData(ReadFollowType::XianSheng);
    if (!XVoice::IsUseXF())
        return;
    QuillDebug::Log(XVoice::OpenAzure ? "Azure 上传数据" : "讯飞 上传数据");
    ReportXfQuestionData(XVoice::OpenAzure ? ReadFollowType::MicroSoft : ReadFollowType::XunFei);
}

void ReadFollowLogic::ReportData()
{
    isReportLate = _voiceBytes.empty() && std::exchange(_waitForBytes, false);
    if (!isReportLate)
        return SimpleBaseLogic::ReportData();
    QuillDebug::Log("声音二进制数据是异步返回，如果还未返回，等待0.5秒再检查一下，只等待一次");
    KiteTimer::RegisterOnceTime(0.5f, Bind(this, &ReadFollowLogic::ReportNow));
}

void ReadFollowLogic::ReportNow()
{
    if (std::exchange(isReportLate, false))
        SimpleBaseLogic::ReportData();
}

void ReadFollowLogic::ReportAnswer()
{
    DataReportManager& reports = DataReportManager::Instance();
    reports.End(CurrentData, this);
    reports.IfSetDefaultData(DefaultDataXmlStr());
    reports.Over();
}

void ReadFollowLogic::SDKNoMicReprotData()
{
    DataReportManager& reports = DataReportManager::Instance();
    reports.SetData(CurrentData, this);
    reports.IfSetDefaultData(DefaultDataXmlStr());
    reports.AddSendData();
}

void ReadFollowLogic::SetThisPreViewReadFollowData()
{
    List<FlashCardReadFollow>& readings = PreviewFlashCardData->readFollowData;
    if (Launch().courseType != CourseType::Preview || readings.size() > 2)
        return;
    FlashCardReadFollow reading;
    const size_t number = readings.size();
    if (number < _voiceResultDataList.size()) {
        reading.xfResult = Encoded(*_voiceResultDataList[number]);
        reading.xfScore = _voiceResultDataList[number]->TotalScore;
    }
    if (number < _voiceXsResultDataList.size()) {
        reading.xsResult = Encoded(*_voiceXsResultDataList[number]);
        reading.xsScore = _voiceXsResultDataList[number]->TotalScore;
    }
    reading.mp3Bytes = GetVoiceBytes(-1);
    reading.score = GetScore();
    reading.starNum = CalculateStarNum();
    reading.useLineType = GetUseLineType();
    readings.push_back(std::move(reading));
}

// ---- The question

std::string ReadFollowLogic::GetReportPicPath()
{
    if (!CurrentData || CurrentData->OptionDataList.empty())
        return {};
    const Shared<OptionData> answer = CurrentData->GetAnswer();
    return CurrentData->GetPicName((answer ? answer : CurrentData->OptionDataList[0])->PicName);
}

void ReadFollowLogic::GetRemarks(DataSimple& data, ReportRemarks& remarks)
{
    SimpleBaseLogic::GetRemarks(data, remarks);
    remarks.ReadFollowCode = XVoice::Instance().AudioErrorCode();
    remarks.ReadFollowMsg = XVoice::Instance().AudioErrorMessage();
    remarks.OffLineReadFollowCode = XVoice::OffLineInstance().AudioErrorCode();
    remarks.OffLineReadFollowMsg = XVoice::OffLineInstance().AudioErrorMessage();
    if (!_defaultData.empty())
        remarks.FirstSid = _defaultData[0].Sid;
    if (_defaultData.size() > 1)
        remarks.SecondSid = _defaultData[1].Sid;
    if (_readNum > 1 && !_voiceResultDataList.empty())
        remarks.FirstXfResult = Encoded(*_voiceResultDataList[0]);
    if (_readNum > 1 && !_voiceXsResultDataList.empty())
        remarks.FirstXsResult = Encoded(*_voiceXsResultDataList[0]);
    SDKReportData program;
    program.RecordPermission = NativeLinker::OpenMicPermission();
    remarks.SdkInfo = ToJson(program);
    QuillDebug::Log(" readfollow report: " + ToJson(remarks));
}

std::string ReadFollowLogic::DefaultDataXmlStr() const
{
    return _defaultData.empty() ? "" : Base64Helper::EncodeBase64(_defaultData.back().XmlStr);
}

// ---- The best reading

ReadFollowLogic::Result ReadFollowLogic::Best(const Results& results)
{
    return results.empty() ? NoResult() : results[BestOf(results)];
}

std::string ReadFollowLogic::GetXfResult() { return Encoded(*Best(_voiceResultDataList)); }
std::string ReadFollowLogic::GetXsResult() { return Encoded(*Best(_voiceXsResultDataList)); }
float ReadFollowLogic::GetXsScore() { return Best(_voiceXsResultDataList)->TotalScore; }

float ReadFollowLogic::GetXfScore()
{
    const Result best = Best(_voiceResultDataList);
    if (!XVoice::Instance().AudioErrorMessage().empty())
        best->TotalScore = -2;
    QuillDebug::Log(Format("GetXfScore------------{0}-----{1}", BestOf(_voiceResultDataList), best->TotalScore));
    return best->TotalScore;
}

float ReadFollowLogic::GetScore()
{
    Results all = _voiceXsResultDataList;
    all.insert(all.end(), _voiceResultDataList.begin(), _voiceResultDataList.end());
    return Best(all)->TotalScore;
}

std::optional<Bytes> ReadFollowLogic::GetVoiceBytes(int index)
{
    if (_voiceBytes.empty()) {
        QuillDebug::Log("GetVoiceBytes: no voiceBytes");
        return Bytes(1);
    }
    size_t reading = size_t(index);
    if (index < 0) {
        const bool isOnline = Best(_voiceResultDataList)->TotalScore >= Best(_voiceXsResultDataList)->TotalScore;
        reading = std::min(BestOf(isOnline ? _voiceResultDataList : _voiceXsResultDataList), _voiceBytes.size() - 1);
    }
    if (reading >= _voiceBytes.size() || _voiceBytes[reading].size() <= 1)
        return std::nullopt;
    return _voiceBytes[reading];
}

int ReadFollowLogic::GetUseLineType()
{
    return int(XVoice::IsUseOffLine() ? _useLineType : QuillbayConstant::UseLineType::UnOpenOffLine);
}
bool ReadFollowLogic::IsUseOffLine() { return XVoice::IsUseOffLine(); }

// ---- The reading that is on

ReadFollowLogic::Result ReadFollowLogic::Current(const Results& results) const
{
    return int(results.size()) >= _readNum ? results[size_t(_readNum - 1)] : NoResult();
}

float ReadFollowLogic::GetCurrentXfScore() { return Current(_voiceResultDataList)->TotalScore; }
float ReadFollowLogic::GetCurrentXsScore() { return Current(_voiceXsResultDataList)->TotalScore; }

std::string ReadFollowLogic::GetCurrentSid()
{
    const Result current = Current(_voiceResultDataList);
    return current->VoiceData ? current->VoiceData->Sid : "";
}

std::string ReadFollowLogic::GetCurrentJson()
{
    const Result current = Current(_voiceResultDataList);
    return current->VoiceData ? current->VoiceData->XmlStr : "";
}

int64_t ReadFollowLogic::AnswerTs() const
{
    const int64_t told = Current(_voiceResultDataList)->Ts;
    return told ? told : Clock::UnixMilliseconds();
}

int64_t ReadFollowLogic::GetCurrentStartTs()
{
    if (AnswerTs() < StartTs) {
        QuillDebug::Log("GetCurrentStartTs 报文提前返回，使用上报时间");
        StartTs = Clock::UnixMilliseconds();
    }
    return StartTs;
}

int64_t ReadFollowLogic::GetCurrentEndTs()
{
    const int64_t end = AnswerTs();
    if (end >= StartTs)
        return end;
    QuillDebug::Log("GetCurrentEndTs 报文提前返回，使用上报时间");
    return StartTs;
}

}
