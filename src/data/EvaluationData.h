#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

// One node of the tree of an evaluation.
struct TreeItemData : engine::Record {
    HAS_FIELDS
    int id = 0;
    int pid = 0; // of the node above
    std::string name;
    int questionModel = 0;
    int sortNum = 0; // among its siblings
    std::optional<int> levelNum;
};

// An evaluation as the server describes it.
struct EvaRemoteData : engine::Record {
    HAS_FIELDS
    int evaluationType = 0; // QuillbayConstant::EvaluationType
    int isMultipath = 0;
    std::string traceId;
    int64_t evaluationId = 0;
    int businessLanguage = 0;
    std::string bizTitle;
    int64_t lessonId = 0;
};

}
