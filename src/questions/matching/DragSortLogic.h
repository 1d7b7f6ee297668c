#pragma once
#include "lesson/CountingLogic.h"
#include "reporting/ClassInDataReport.h"

#include <map>

namespace QuillbayTemplate {

struct ReportClassInDataDragSort : ReportClassInData {
    HAS_FIELDS
    int totalNum = 0; // of words
    Map<int, int> operationList; // how often each was dropped, by its id
};

// The state of a question, from which any screen can go on.
struct DragTemplateMirror : Record {
    HAS_FIELDS
    std::string DragSuccess; // "3-3-0,1-1-2": word, place, and how often the word was dropped before
    int InitSeed = 0; // 0: the class has not started
    int SelectNum = 0, WrongNum = 0;
    std::string StartTime; // ISO 8601
};

// Plays the questions in which a class puts words into their order, together.
class DragSortLogic : public CountingLogic {
    HAS_FIELDS
public:
    int questionStatus = 0; // 1: all words have found their places

    DragSortLogic() { starsUntried = -1; }
    void OpenUI(Shared<DataBase> data) override;
    void ResetCheckData() override;
    bool Drop(int word, bool isRight);
    int DropsOf(int word) const;

    void Write(DragTemplateMirror& mirror) const;
    void Restore(const DragTemplateMirror& mirror);
    void RestoreRight(int word, int before); // it is in its place, after so many drops elsewhere

    std::vector<bool> GetQuestionResult() override { return { questionStatus && !_wrongNumber }; }
    bool IsNeedReportData() override; // a teacher only shows how
    Shared<ReportClassInData> GetReportClassInData() override;
    void SetReportCommonData(ClassInDataReportEntity& entity) override;

private:
    std::map<int, int> operations; // drops of each word
    int firstRight = 0; // words that were right at their first drop
};

}
