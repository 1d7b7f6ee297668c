/*
 * Passes questions and background through from the entry being played, and answers with nothing
 * while there is no entry.
 */
#include "data/QuestionSeries.h"

#include "data/DataSimple.h"

namespace QuillbayTemplate {

FIELDS(QuestionSeries, DataBase, NowIndex)

Shared<DataSimple> QuestionSeries::GetSimpleData(int index)
{
    const Shared<DataBase> entry = Entry();
    // With NowIndex 4, an index of -1 asks for question 4; before the first question the negative
    // NowIndex itself goes to the entry.
    return entry ? entry->GetSimpleData(index < 0 ? NowIndex : index) : nullptr;
}

List<Shared<DataSimple>> QuestionSeries::GetQuestionList()
{
    const Shared<DataBase> entry = Entry();
    return entry ? entry->GetQuestionList() : List<Shared<DataSimple>>();
}

std::string QuestionSeries::GetBgName() const
{
    const Shared<DataBase> entry = Entry();
    return entry ? entry->GetBgName() : "";
}

}
