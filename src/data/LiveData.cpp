#include "data/LiveData.h"

namespace QuillbayTemplate {

FIELDS(LiveDataSimpleBase, DataBase)
FIELDS(LiveDataSinglePicture, LiveDataSimpleBase, QuestionList)
FIELDS(LiveDataContainer, DataBase, SimpleData)
FIELDS(DataVideo, DataBase, QuestionList, Id, VideoUrl, TimesToOpen, NowIndex)

std::shared_ptr<DataSimple> LiveDataSinglePicture::GetDataSimpleBase(int index)
{
    return size_t(index) < QuestionList.size() ? QuestionList[index] : nullptr;
}

List<std::shared_ptr<DataSimple>> LiveDataSinglePicture::GetQuestionList()
{
    return { QuestionList.begin(), QuestionList.end() };
}

List<std::shared_ptr<DataSimple>> DataVideo::GetQuestionList()
{
    List<std::shared_ptr<DataSimple>> questions;
    for (const std::shared_ptr<QuillAIBase>& entry : QuestionList) {
        if (const auto question = std::dynamic_pointer_cast<DataSimple>(entry ? entry->Data : nullptr))
            questions.push_back(question);
    }
    return questions;
}

}
