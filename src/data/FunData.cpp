/*
 * Holds the records of fun activities and what their kinds have in common. DataFunBase answers for
 * background, mode and single questions through the list that each kind supplies, and
 * FunDataContainer wraps such a record for playing, copying its names and completing the answers.
 */
#include "data/FunData.h"

namespace QuillbayTemplate {

FIELDS(FunEventData, Record, LimitedTime, ResourcesListData, StartTsAudio, BgAudio)
FIELDS(DataFunBase, DataBase, FunEventData, TemplateType)
ALSO_NAMED(DataFunBase, DataFunSingleSelect)
FIELDS(FunDataSingleSelect, DataFunBase, QuestionList)
ALSO_NAMED(FunDataSingleSelect, FunLeadingEduData, FunDataSing)
FIELDS(FunDataReadFollow, DataFunBase, QuestionList)
ALSO_NAMED(FunDataReadFollow, FunDataTrunTable)
FIELDS(FunDataWriteFollow, DataFunBase, QuestionList)
FIELDS(FunDataDraw, DataFunBase, QuestionList)
FIELDS(FunDataSelectCourse, DataFunBase, QuestionList)
FIELDS(FunDataPicBook, DataFunBase, QuestionList)
FIELDS(FunDataContainer, QuestionSeries, FunData)

Shared<DataSimple> DataFunBase::GetSimpleData(int index)
{
    const List<Shared<DataSimple>> questions = GetQuestionList();
    // The sign is tested before the cast, which would turn -1 into a huge number.
    return index >= 0 && size_t(index) < questions.size() ? questions[index] : nullptr;
}

std::string DataFunBase::GetBgName() const
{
    // A background that is not an image is passed over, and without a match the name is empty.
    for (const Shared<TemplateResourcesData>& resource : GetResourcesDataList()) {
        if (resource->SourceType == QuillbayConstant::SourceType::Image
            && resource->ResourcesType == QuillbayConstant::TemplateResType::Bg)
            return resource->ResourcePath;
    }
    return {};
}

std::pair<int, std::string> DataFunBase::GetMode()
{
    // The first question speaks for the whole activity. With no questions the mode is 0.
    const Shared<DataSimple> first = GetSimpleData(0);
    return { first ? first->ModeId : 0, "Fun" };
}

// The record must not be null. The parameter is empty after the move, so the body has to use the
// member FunData.
FunDataContainer::FunDataContainer(Shared<DataFunBase> funData) : FunData(std::move(funData))
{
    DataClassName = FunData->DataClassName;
    PrefabName = FunData->PrefabName;
    LogicClassName = FunData->LogicClassName;
    LogicBase = FunData->LogicBase;
    NowIndex = 0;
    for (const Shared<DataSimple>& question : FunData->GetQuestionList()) {
        const List<Shared<OptionData>> options = question ? question->GetOptionList() : List<Shared<OptionData>>();
        // A lone option without a configured answer counts as right; with two options, or an
        // answer given, nothing changes. For a null question the list is empty, so the size test
        // also keeps question from being used.
        if (options.size() == 1 && question->ConfigAnswer.empty()) // a page of a book, a verse, a word to read
            options[0]->IsAnswer = true;
    }
}

}
