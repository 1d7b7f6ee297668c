#include "questions/matching/PicSortLogic.h"

#include "foundation/Languages.h"

namespace QuillbayTemplate {

FIELDS(PicSortLogic, CountingLogic)
ALSO_NAMED(PicSortLogic, EvaPicSortLogic)

int PicSortLogic::CalculateStarNum()
{
    if (!SelectNum)
        return 0;
    return !_wrongNumber ? 3 : _wrongNumber <= int(CurrentData->GetOptionList().size()) ? 2 : 1;
}

std::string PicSortLogic::GetReportCommitContent()
{
    List<std::string> words = CurrentData->OfOptions(&OptionData::Option);
    for (std::string& word : words)
        word = Utils::ReplacePoint(word);
    return JoinFilled(words, ",");
}

std::string PicSortLogic::GetRightOptionContent(DataSimple&)
{
    return Join(CurrentData->OfOptions(&OptionData::Option), " - ");
}
std::string PicSortLogic::GetRightImage(DataSimple& data)
{
    return JoinFilled(data.OfOptions(&OptionData::PicName), ",");
}
std::string PicSortLogic::GetRightAudio(DataSimple& data)
{
    return JoinFilled(data.OfOptions(&OptionData::AudioName), ",");
}

}
