#pragma once
#include "data/ClassInData.h"

// Questions whose options belong together by twos.
namespace QuillbayTemplate {

struct ComplexLineSelectOptionData : OptionData {
    HAS_FIELDS
    QuillbayConstant::LineItemType Type = QuillbayConstant::LineItemType::Pic; // how it is shown
    int GoalId = 0; // its partner has the same

    ComplexLineSelectOptionData() = default;
    ComplexLineSelectOptionData(int goalId, const QuestionRemoteData::Slot& slot, bool isAnswer);
};

// The first of each pair stands on one side, the second on the other.
struct DataComplexLineSelect : DataSimple {
    HAS_FIELDS
    using DataSimple::DataSimple;
    List<Shared<ComplexLineSelectOptionData>> OptionDataList;

    List<Shared<OptionData>> GetOptionList() const override { return { OptionDataList.begin(), OptionDataList.end() }; }
    List<std::string> GetAllFile() override { return NamedFiles(); }
};
SIMPLE_QUESTION(DataSentenceLineSelect, DataComplexLineSelect)
SIMPLE_QUESTION(DataSelectPicToInsert, DataComplexLineSelect)

// In live classes.
struct ClassInDataLinesSelect : DataLinesSelect {
    HAS_FIELDS
    using DataLinesSelect::DataLinesSelect;
    std::string MaskBg, BtnSelect, SuccessAudio, ErrorAudio, EncodeParams, GuideImage, GuideMsgImage, PlayStartBtn;

    List<Shared<ResConfig>> GetNeedLoadRes() const
    {
        return ClassInFiles(*this, { PlayStartBtn, GuideImage, GuideMsgImage });
    }
};

// The slots of a row are pairs: 1 and 2, 3 and 4, and so on.
struct ComplexLineSelectRemoteData : HomeWorkQuestionData {
    HAS_FIELDS
    Shared<DataSimple> GetDataSimpleByOneJson(const QuestionRemoteData& row) override;
};

}
