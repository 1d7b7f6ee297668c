#pragma once
#include "data/LessonConfig.h"
#include "lesson/QuestionLogicBase.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

struct EvaluationWay;
struct ReportedLesson;

// The lesson: goes through its questions in order and has each one played by the logic for its kind. Entries that no
// logic can play are passed over. At the end it opens the game-over screen, from where it may start again.
class LogicMng : public Object {
public:
    static Ptr<LogicMng> Instance() { return instance; }
    static void Install(Own<LogicMng> lesson) { instance = std::move(lesson); }

    virtual void Init(); // loads the lesson
    virtual Task<> LoadData();
    void SetAiContainer(Shared<QuillAIContainer> lesson);

    void StartLesson(); // an evaluation may have a page that leads into it
    void StartFirstQuestion(); // the one at NowIndex
    virtual void QuestionSuccessFunc(); // the question is over: the next one
    void StartNextQuestion();
    // For a question that cannot be shown: its entry is left out from now on; one inside an entry is only passed over.
    void SkipQuestion(const Shared<DataBase>& question);
    void RestartQuestion();
    void StartToNextGroup(Shared<QuillAIContainer> aiContainer, int qNum);
    virtual void InitGameStartIndex(int index);

    int NowIndex() const { return _nowIndex; }
    int Turn() const { return turn; } // another one with each start of a question
    int questionsMax() const { return int(_aiContainerData->WorkList.size()); }
    const Shared<QuillAIContainer>& AiContainerData() const { return _aiContainerData; }
    int CourseNum() const { return _courseNum; } // of the lesson in its course, 0 when the name does not tell
    Shared<QuillAIBase> GetCurrentData() const; // the last entry when all are over
    Shared<DataBase> GetNowUseDataBase() const; // none when all are over
    KiteResManager::Mode GetCurrentFunData(bool tryGetEnd) const; // the last entry's, too, if asked
    int GetQuestionNum() const; // as pupils and teachers count
    int GetQuestionProgressNum() const; // as the sign on the screen counts
    int GetQuestionProgressMax() const; // how many questions that sign counts
    bool IsLastQuestion() const { return _nowIndex >= questionsMax() - 1; }
    bool CanBePlayed() const; // any of it

    virtual Ptr<QuestionLogicBase> FindLogic(const std::string& name); // as lessons name it

protected:
    virtual void StartFirstLogic();
    virtual void GameOverFunc(Shared<QuillAIBase> lastData);
    virtual void LessonFailed(); // there is nothing to play

    int IndexAfterQuestion(int questionNum) const; // where it goes on, in a list with gaps and double entries

    Map<std::string, Own<QuestionLogicBase>> LogicContainer;
    int _nowIndex = 0;

private:
    Shared<QuillAIBase> EntryAt(int index) const; // none outside the list
    int QuestionNumAt(int index) const;
    Ptr<QuestionLogicBase> LogicAt(int index) const;
    int GetValidNowIndex() const;
    int CountSteps(int entries) const; // of the first ones
    void StartLogic();
    void StartFrom(int index); // with the next one that a logic can play
    void Follow(const EvaluationWay& way);
    bool FollowSkipped(int index); // an evaluation's way on may hang on an entry that is left out
    ReportedLesson Report() const;

    static inline Own<LogicMng> instance;
    Shared<QuillAIContainer> _aiContainerData = std::make_shared<QuillAIContainer>();
    int _courseNum = 0, turn = 0;
    std::chrono::system_clock::time_point StartTime;
};

// With a logic for every kind of question that is played in lessons of this course type.
class LogicMainMng : public LogicMng {
public:
    void Init() override;
    // Classroom lessons and evaluations name the class that plays a question there. The logic of a new kind of question
    // is made when it is first asked for.
    Ptr<QuestionLogicBase> FindLogic(const std::string& name) override;

private:
    // Null when there is no such class.
    Ptr<QuestionLogicBase> Add(const std::string& name, const std::string& className);
};

}
