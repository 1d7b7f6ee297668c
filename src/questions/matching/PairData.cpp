#include "questions/matching/PairData.h"

#include "data/QuestionTypes.h"
#include "engine/core/Log.h"

namespace QuillbayTemplate {

FIELDS(ComplexLineSelectOptionData, OptionData, Type, GoalId)
ALSO_NAMED(ComplexLineSelectOptionData, SentenceLineSelectOptionData, SelectPicToInsertOptionData)
FIELDS(DataComplexLineSelect, DataSimple, OptionDataList)
FIELDS(DataSentenceLineSelect, DataComplexLineSelect)
FIELDS(DataSelectPicToInsert, DataComplexLineSelect)
FIELDS(ClassInDataLinesSelect, DataLinesSelect, MaskBg, BtnSelect, SuccessAudio, ErrorAudio, EncodeParams, GuideImage,
    GuideMsgImage, PlayStartBtn)
FIELDS(ComplexLineSelectRemoteData, HomeWorkQuestionData)
ALSO_NAMED(ComplexLineSelectRemoteData, SentenceLineSelectRemoteData, SelectPicToInsertRemoteData)

ComplexLineSelectOptionData::ComplexLineSelectOptionData(
    int goalId, const QuestionRemoteData::Slot& slot, bool isAnswer)
    : OptionData(slot.Option, slot.PicName, slot.AudioName, isAnswer, slot.Pronunciation, 0),
      Type(slot.PicName.empty() ? slot.GetLineItemType() : QuillbayConstant::LineItemType::Pic), GoalId(goalId)
{
}

Shared<DataSimple> ComplexLineSelectRemoteData::GetDataSimpleByOneJson(const QuestionRemoteData& row)
{
    const Shared<DataSimple> made = GetDataByQType(row);
    const auto record = made.As<DataComplexLineSelect>();
    if (made && !record)
        Log::Error(Format("question {0}: its types are not those of pairs", questionId));
    const size_t slots = templateType == int(Template_Type::ComplexLineSelect) ? 6 : row.Slots.size();
    for (size_t i = 0; record && i < slots; ++i) {
        const QuestionRemoteData::Slot& slot = row.Slots[i];
        if (!slot.Option.empty() || !slot.PicName.empty())
            record->OptionDataList.push_back(
                std::make_shared<ComplexLineSelectOptionData>(int(i / 2 + 1), slot, row.IsAnswer(slot)));
    }
    return record;
}

}
