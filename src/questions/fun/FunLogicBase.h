#pragma once
#include "data/FunData.h"
#include "lesson/SeriesLogic.h"

namespace QuillbayTemplate {

class SimpleBaseLogic;

// Goes through the questions of a fun activity. Each one is started, and reported, by a logic for its own kind: the
// first question's serves them all.
class FunLogicBase : public SeriesLogic {
    HAS_FIELDS
public:
    Shared<DataFunBase> CurrentData;
    Shared<QuillbayTemplate::FunDataContainer> FunDataContainer; // a new one each time it starts

    void StartNextQuestion() override;

    // What the scene is put together from: all resources of a kind in their order, or the first one, if there is any.
    using Resource = Shared<TemplateResourcesData>;
    using Kind = QuillbayConstant::TemplateResType;
    List<Resource> GetResourcesDataList() const;
    Resource GetResDataByUid(const std::string& uid) const;
    Resource GetBgResDataByUid() const { return First(Kind::Bg); }
    Resource GetMainBodyData() const { return First(Kind::MainBody); }
    Resource GetStartPointData() const { return First(Kind::StartPos); }
    Resource GetCtrlPointData() const { return First(Kind::CtrlPos); }
    List<Resource> GetAllBgResDataByUid() const { return All(Kind::Bg); }
    List<Resource> GetMainBodyListData() const { return All(Kind::MainBody); }
    List<Resource> GetCarrierDataList() const { return All(Kind::Carrier); }
    List<Resource> GetCtrlPointListData() const { return All(Kind::CtrlPos); }
    List<Resource> GetPointDataList() const { return All(Kind::CarrierPoint); }
    List<Resource> GetDecorationDataList() const { return All(Kind::Decoration); }

protected:
    Shared<QuestionSeries> Begin(Shared<DataBase> entry) override;
    virtual void LeaveOutHopeless(); // questions without a right option

private:
    List<Resource> All(Kind kind) const;
    Resource First(Kind kind) const { return FindResource(GetResourcesDataList(), kind); }

    Ptr<SimpleBaseLogic> _secondUiLogic;
};

class FunLeadingEduLogic : public FunLogicBase {
    HAS_FIELDS
public:
    int CalculateStarNum() override { return 3; } // whoever takes part gets all

protected:
    void LeaveOutHopeless() override { } // whatever is touched is right
};

// Nothing is asked between the parts of a song, so they need no logic of their own.
class FunSingLogic : public FunLogicBase {
    HAS_FIELDS
public:
    void StartNextQuestion() override { OpenUI(FunDataContainer); }

protected:
    void LeaveOutHopeless() override { }
};

}
