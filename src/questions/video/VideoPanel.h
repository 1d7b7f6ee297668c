#pragma once
#include "lesson/CountingLogic.h"
#include "lesson/QSimpleBaseUI.h"
#include "reporting/HomeWorkDataReport.h"

namespace QuillbayTemplate {

constexpr Seconds WaitAnswerTime = 10s; // for a question inside a video, after the time to read it
Seconds ReadingTime(const DataSimple& question);

// Has the video's screen show a question. Its logic calls it in place of opening a screen.
void OpenInVideo(const std::string& panel, Shared<DataBase> question);

// One try at a question inside a video: a tap, or a choice. It is reported at once.
class VideoSingleSelectLogic : public CountingLogic {
    HAS_FIELDS
public:
    void OpenUI(Shared<DataBase> question) override { OpenInVideo(_currentPrefabName, question); }
    void ResetCheckData() override;
    bool CheckResult(Shared<OptionData> optionData) override; // none: the tap is the answer
    int CalculateStarNum() override;
    void ReportData() override;
    std::string GetIsRight() override { return _wrongNumber ? "0" : "1"; }
    std::string GetReportCommitContent() override { return _curSelectOption ? _curSelectOption->Option : ""; }
    std::string GetReportPicPath() override;

private:
    Shared<OptionData> _curSelectOption;
    Own<SingleSelectReport> _singleSelectReport;
};

// The base of the questions that a video asks in its own screen. They stay there, and begin anew at each stop. Each
// ends once, by an answer or by the time; then come the stars, and the film hears of it.
class VideoPanel : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Text> ShowQuestion;

    using QSimpleBaseUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> question) override;
    void RegisterEventMessage() override { }

protected:
    void Build() override;
    Task<> ShowStars();
};

}
