/*
 * Gives the questions held by a picture record or a video as plain DataSimple pointers, so that
 * callers need not know the list behind them.
 */
#include "data/LiveData.h"

namespace QuillbayTemplate {

FIELDS(LiveDataSimpleBase, DataBase)
FIELDS(LiveDataSinglePicture, LiveDataSimpleBase, QuestionList)
FIELDS(LiveDataContainer, DataBase, SimpleData)
FIELDS(DataVideo, DataBase, QuestionList, Id, VideoUrl, TimesToOpen, NowIndex)

Shared<DataSimple> LiveDataSinglePicture::GetDataSimpleBase(int index)
{
    // A negative index becomes a huge size_t, so one comparison covers both ends.
    return size_t(index) < QuestionList.size() ? QuestionList[index] : nullptr;
}

List<Shared<DataSimple>> LiveDataSinglePicture::GetQuestionList()
{
    return { QuestionList.begin(), QuestionList.end() };
}

List<Shared<DataSimple>> DataVideo::GetQuestionList()
{
    List<Shared<DataSimple>> questions;
    for (const Shared<QuillAIBase>& entry : QuestionList) {
        // Entries without a question are left out, so positions here can differ from those in
        // QuestionList.
        if (const auto question = (entry ? entry->Data : nullptr).As<DataSimple>())
            questions.push_back(question);
    }
    return questions;
}

}
