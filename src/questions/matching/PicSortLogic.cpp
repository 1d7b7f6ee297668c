#include "questions/matching/PicSortLogic.h"

#include "data/QuestionsResultData.h"
#include "foundation/Languages.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(PicSortLogic, CountingLogic)
ALSO_NAMED(PicSortLogic, EvaPicSortLogic)

int PicSortLogic::CalculateStarNum()
{
    if (!SelectNum)
        return 0;
    return !_wrongNumber ? 3 : _wrongNumber <= int(CurrentData->GetOptionList().size()) ? 2 : 1;
}

void PicSortLogic::ResetCheckData()
{
    CountingLogic::ResetCheckData();
    mistakes.clear();
}

bool PicSortLogic::Drop(const Shared<OptionData>& picture, size_t place)
{
    QuillDebug::Log("操作成功一次");
    const bool isRight = CurrentData->GetOptionList()[place] == picture;
    if (!isRight)
        mistakes.try_emplace(place, picture);
    return Count(isRight);
}

std::string PicSortLogic::GetFirstAnswers()
{
    const List<Shared<OptionData>> options = CurrentData->GetOptionList();
    List<std::string> pictures;
    for (size_t place = 0; place < options.size(); ++place) {
        const auto mistake = mistakes.find(place);
        pictures.push_back(
            Utils::ReplacePoint(AnswerText(*(mistake == mistakes.end() ? options[place] : mistake->second))));
    }
    return Join(pictures, ",");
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
