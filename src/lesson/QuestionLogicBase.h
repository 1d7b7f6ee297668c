#pragma once
#include "data/TemplateResources.h"
#include "reporting/ReportedLogic.h"

#include <chrono>

namespace QuillbayTemplate {

struct GameDataContainer;
struct GameEventData;

// Plays all questions of one kind: opens the screen, judges what the pupil does, and knows what the reports ask. The
// lesson owns one for each kind, and it describes the question that was started last.
class QuestionLogicBase : public ReportedLogic {
    HAS_FIELDS
public:
    virtual void Init() { } // once the lesson is loaded
    virtual void StartLogic(Shared<DataBase> data);
    virtual void OpenUI(Shared<DataBase> currentdata); // the screen finds this logic through the record
    virtual bool IsNeedControl() { return false; } // asks for the same entry again: it has more inside
    virtual void OpenFunUi(int) { }
    virtual QuillbayConstant::FunNowType GetQuestionType() { return QuillbayConstant::FunNowType::Idle; }

    virtual bool CheckResult(Shared<OptionData>) { return false; }
    virtual int CalculateStarNum() { return -1; } // none are given
    virtual void QuestionSuccess() { }

    // In an evaluation the first try counts.
    virtual int GetFirstChoice() { return 0; } // the option's place in the record, from 1; 0: no option was chosen
    virtual std::vector<bool> GetFirstResults() { return GetQuestionResult(); }

    virtual void ReportData() { }
    virtual Shared<DataSimple> GetReportSimpleData() { return nullptr; }
    int GetStarNum() override { return CalculateStarNum(); }

    void SetStartTime();
    double GetGameTime() const; // in seconds, since the question started

    // Of a game that is being played: its settings as the record has them, or as the class that they name.
    Shared<QuillbayTemplate::GameDataContainer> GameDataContainer;
    Shared<GameEventData> GetNewGameData() const;
    Shared<Record> GetGameData() const;

    // What the screen of a fun activity is put together from: all resources of a kind in their order, or the first one,
    // if there is any.
    using Resource = Shared<TemplateResourcesData>;
    using Kind = QuillbayConstant::TemplateResType;
    virtual List<Resource> GetResourcesDataList() { return {}; }
    Resource GetResDataByUid(const std::string& uid);
    Resource GetBgResDataByUid() { return First(Kind::Bg); }
    Resource GetMainBodyData() { return First(Kind::MainBody); }
    Resource GetStartPointData() { return First(Kind::StartPos); }
    Resource GetCtrlPointData() { return First(Kind::CtrlPos); }
    List<Resource> GetAllBgResDataByUid() { return All(Kind::Bg); }
    List<Resource> GetMainBodyListData() { return All(Kind::MainBody); }
    List<Resource> GetCarrierDataList() { return All(Kind::Carrier); }
    List<Resource> GetCtrlPointListData() { return All(Kind::CtrlPos); }
    List<Resource> GetPointDataList() { return All(Kind::CarrierPoint); }
    List<Resource> GetDecorationDataList() { return All(Kind::Decoration); }

protected:
    std::chrono::system_clock::time_point StartTime;
    std::string _currentPrefabName;

private:
    List<Resource> All(Kind kind);
    Resource First(Kind kind) { return FindResource(GetResourcesDataList(), kind); }
};

}
