#pragma once
#include "reporting/ReportedLogic.h"

#include <chrono>

namespace QuillbayTemplate {

// Plays all questions of one kind: opens the screen, judges what the pupil does, and knows what the reports ask. The
// lesson owns one for each kind, and it describes the question that was started last.
class QuestionLogicBase : public ReportedLogic {
    HAS_FIELDS
public:
    virtual void Init() { } // once, before anything is played
    virtual void StartLogic(Shared<DataBase> data) = 0; // each kind opens its screen then
    virtual void OpenUI(Shared<DataBase> currentdata); // the screen finds this logic through the record
    virtual bool IsNeedControl() { return false; } // asks for the same entry again: it has more inside
    virtual void OpenFunUi(int) { }
    virtual QuillbayConstant::FunNowType GetQuestionType() { return QuillbayConstant::FunNowType::Idle; }

    virtual bool CheckResult(Shared<OptionData>) { return false; }
    virtual int CalculateStarNum() { return -1; } // none are given
    virtual void QuestionSuccess() { }

    // In an evaluation the first try counts. Its result shows the first answers beside the right ones.
    virtual std::string GetFirstAnswers() { return SetCommitContent(); }
    virtual std::string GetRightAnswers(DataSimple& data) { return GetAllRightOptionContent(data); }
    virtual int GetFirstChoice() { return 0; } // the option's place in the record, from 1; 0: no option was chosen
    virtual std::vector<bool> GetFirstResults() { return GetQuestionResult(); }

    // For kinds of question that know more; the player itself asks for none of it.
    virtual void CloseLogic() { }
    bool CheckResult(int, Shared<OptionData>) { return false; }
    virtual Ptr<QuestionLogicBase> GetReportDataLogic() { return this; }
    virtual int GetWrongNum() { return 0; }
    virtual int GetNowSelectOptionIndex() { return 0; }
    virtual int GetReadFollowScore() { return 0; }
    virtual Bytes GetReadFollowMp3Bytes() { return Bytes(1); }
    virtual std::string GetReportWriteData() { return {}; }

    virtual void ReportData() { }
    virtual Shared<DataSimple> GetReportSimpleData() { return nullptr; }
    int GetStarNum() override { return CalculateStarNum(); }

    void SetStartTime();
    double GetGameTime() const; // in seconds, since the question started

protected:
    std::chrono::system_clock::time_point StartTime;
    std::string _currentPrefabName;
};

}
