#include "data/ClassificationData.h"

namespace QuillbayTemplate {

FIELDS(ClassificationOptionData, OptionData, OptionTitle, GoalId)
FIELDS(DataClassification, DataSimple, SuccessAudio, ErrorAudio, Num, OptionDataList)

ClassificationOptionData::ClassificationOptionData(const OptionData& option)
    : OptionData(option.Option, option.PicName, option.AudioName, option.IsAnswer, option.Pronunciation, option.Id)
{
}

}
