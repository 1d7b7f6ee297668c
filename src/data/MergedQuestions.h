#pragma once
#include "data/RemoteQuestion.h"

// Questions from the content server whose rows make one question together.
namespace QuillbayTemplate {

// A text with questions about it.
struct ReadingChoiceData : SimpleDataContainer {
    HAS_FIELDS
    std::string ShowMsgTitle;
    std::string ShowMsg;
};

struct ReadingChoiceRemoteData : HomeWorkQuestionData {
    HAS_FIELDS
    WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index) override;
};

// Each row is a group and what belongs into it.
struct ClassificationRemoteData : HomeWorkQuestionData {
    HAS_FIELDS
    WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index) override;
};

// Each row is a stroke of the same character: its number, from 1, stands in the answer's pronunciation.
struct SplitWriteFollowRemoteData : HomeWorkQuestionData {
    HAS_FIELDS
    WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index) override;
};

}
