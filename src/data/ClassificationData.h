#pragma once
#include "data/DataSimple.h"

// Things to sort into groups.
namespace QuillbayTemplate {

struct ClassificationOptionData : OptionData {
    HAS_FIELDS
    std::string OptionTitle; // of its group
    int GoalId = 0; // the group's number, from 0

    ClassificationOptionData() = default;
    explicit ClassificationOptionData(const OptionData& option);
};

struct DataClassification : DataSimple {
    HAS_FIELDS
    using DataSimple::DataSimple;
    std::string SuccessAudio;
    std::string ErrorAudio;
    int Num = 0; // of groups
    List<Shared<ClassificationOptionData>> OptionDataList;

    List<Shared<OptionData>> GetOptionList() const override { return { OptionDataList.begin(), OptionDataList.end() }; }
};

}
