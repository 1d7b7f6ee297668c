#pragma once
#include "data/QuestionSeries.h"
#include "data/TemplateResources.h"
#include "data/WriteFollowData.h"

// Fun activities: several questions that are played in one scene.
namespace QuillbayTemplate {

// What the questions of an activity share.
struct FunEventData : Record {
    HAS_FIELDS
    float LimitedTime = 0; // in seconds, for each question; 0 or less: they take as long as they take
    List<Shared<TemplateResourcesData>> ResourcesListData; // what the scene is put together from
    std::string StartTsAudio; // says what is to be done
    std::string BgAudio; // the music
};

struct DataFunBase : DataBase {
    HAS_FIELDS
    QuillbayTemplate::FunEventData FunEventData;
    int TemplateType = 0;

    Shared<DataSimple> GetSimpleData(int index) override; // none outside the list
    virtual int GetQNum() { return int(GetQuestionList().size()); }
    const List<Shared<TemplateResourcesData>>& GetResourcesDataList() const { return FunEventData.ResourcesListData; }
    std::string GetBgName() const override; // of the first background that is a picture
    std::pair<int, std::string> GetMode() override;
};

// One for each kind of question.
#define FUN_DATA(Name, Question)                                                                                       \
    struct Name : DataFunBase {                                                                                        \
        HAS_FIELDS                                                                                                     \
        List<Shared<Question>> QuestionList;                                                                           \
        List<Shared<DataSimple>> GetQuestionList() override { return { QuestionList.begin(), QuestionList.end() }; }   \
    };
FUN_DATA(FunDataSingleSelect, DataSingleSelect)
FUN_DATA(FunDataReadFollow, DataReadFollow)
FUN_DATA(FunDataWriteFollow, DataWriteFollow)
FUN_DATA(FunDataDraw, DataDraw)
FUN_DATA(FunDataSelectCourse, DataSelectCourse)
FUN_DATA(FunDataPicBook, DataPicBook)

// An activity that is being played.
struct FunDataContainer : QuestionSeries {
    HAS_FIELDS
    Shared<DataFunBase> FunData;

    FunDataContainer() = default;
    explicit FunDataContainer(Shared<DataFunBase> funData); // at its first question
    Shared<DataBase> Entry() const override { return FunData; }
};

}
