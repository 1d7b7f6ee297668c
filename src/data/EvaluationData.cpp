#include "data/EvaluationData.h"

namespace QuillbayTemplate {

using engine::Record;
FIELDS(TreeItemData, Record, id, pid, name, questionModel, sortNum, levelNum)
FIELDS(EvaRemoteData, Record, evaluationType, isMultipath, traceId, evaluationId, businessLanguage, bizTitle, lessonId)

}
