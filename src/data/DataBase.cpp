#include "data/DataSimple.h"

namespace QuillbayTemplate {

FIELDS(QuestionTagData, Record, tName, tType)
FIELDS(DataBase, Record, questionNum, templateId, sceneId, questionVersion, questionTags, PrefabName, DataClassName,
    LogicClassName)

List<std::string> DataBase::GetAllFile()
{
    List<std::string> files;
    for (const Shared<DataSimple>& question : GetQuestionList()) {
        const List<std::string> more = question->GetAllFile();
        files.insert(files.end(), more.begin(), more.end());
    }
    return files;
}

Shared<DataSimple> DataBase::GetSimpleData(int) { return nullptr; }

void DataBase::ReadEntry(const Json& json, const Place& place)
{
    ReadFields(*this, json, place);
    questionNum = questionVersion = 0;
    templateId = sceneId = 0;
}

}
