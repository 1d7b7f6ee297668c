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

static List<std::string> TextsOf(const DataSimple& data, std::string OptionData::* text)
{
    List<std::string> texts;
    for (const Shared<OptionData>& option : data.GetOptionList())
        texts.push_back(*option.*text);
    return texts;
}

static std::string JoinFilled(List<std::string> texts)
{
    std::erase(texts, "");
    return Join(texts, ",");
}

std::string PicSortLogic::GetReportCommitContent()
{
    List<std::string> words = TextsOf(*CurrentData, &OptionData::Option);
    for (std::string& word : words)
        word = Utils::ReplacePoint(word);
    return JoinFilled(words);
}

std::string PicSortLogic::GetRightOptionContent(DataSimple&)
{
    return Join(TextsOf(*CurrentData, &OptionData::Option), " - ");
}
std::string PicSortLogic::GetRightImage(DataSimple& data) { return JoinFilled(TextsOf(data, &OptionData::PicName)); }
std::string PicSortLogic::GetRightAudio(DataSimple& data) { return JoinFilled(TextsOf(data, &OptionData::AudioName)); }

}
