#pragma once
#include "data/DataSimple.h"
#include "data/LessonConfig.h"

// Records that hold several questions.
namespace QuillbayTemplate {

struct LiveDataSimpleBase : DataBase {
    HAS_FIELDS
    virtual Shared<DataSimple> GetDataSimpleBase(int) { return nullptr; }
    virtual int GetQNum() { return 0; }
};

struct LiveDataSinglePicture : LiveDataSimpleBase {
    HAS_FIELDS
    List<Shared<DataSingleSelect>> QuestionList;

    Shared<DataSimple> GetDataSimpleBase(int index) override; // null outside the list
    int GetQNum() override { return int(QuestionList.size()); }
    List<Shared<DataSimple>> GetQuestionList() override;
};

struct LiveDataContainer : DataBase {
    HAS_FIELDS
    Shared<LiveDataSimpleBase> SimpleData;
};

// A video that stops for questions.
struct DataVideo : DataBase {
    HAS_FIELDS
    List<Shared<QuillAIBase>> QuestionList;
    int Id = 0;
    std::string VideoUrl;
    List<int> TimesToOpen; // when the questions open
    int NowIndex = 0; // of the next question

    List<Shared<DataSimple>> GetQuestionList() override;
};

}
