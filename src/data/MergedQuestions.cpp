/*
 * Builds one lesson entry out of several rows from the content server, in three ways. A reading
 * keeps the rows as separate questions under a shared text, a classification pours their options
 * into one list, and a split character turns them into the strokes of its first row. Each way
 * first has GetDataSimpleByJson make a question of the rows, then sets ids, codes and number on
 * the result and wraps it with MakeEntry.
 */
#include "data/MergedQuestions.h"

#include "data/ClassificationData.h"
#include "data/QuestionTypes.h"
#include "data/SceneData.h"
#include "data/WriteFollowData.h"
#include "engine/core/Log.h"

namespace QuillbayTemplate {

FIELDS(ReadingChoiceData, SimpleDataContainer, ShowMsgTitle, ShowMsg)
FIELDS(ReadingChoiceRemoteData, HomeWorkQuestionData)
FIELDS(ClassificationRemoteData, HomeWorkQuestionData)
FIELDS(SplitWriteFollowRemoteData, HomeWorkQuestionData)

WorkEntries ReadingChoiceRemoteData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    const auto reading = std::make_shared<ReadingChoiceData>();
    SetIds(*reading, type);
    SetCodes(*reading, type, index);
    reading->questionNum = index;
    // The text and its introduction are taken from the first row alone.
    if (!rows.empty()) {
        reading->ShowMsgTitle = rows[0]->ShowMsgTitle;
        reading->ShowMsg = rows[0]->ShowMsg;
        reading->IntroduceMsg = rows[0]->IntroduceMsg;
        reading->IntroduceSound = rows[0]->IntroduceSound;
    }
    reading->QuestionList = GetDataSimpleByJson(rows);
    for (const Shared<DataSimple>& question : reading->QuestionList)
        SetCodes(*question, type, index);
    return { MakeEntry(reading) };
}

WorkEntries ClassificationRemoteData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    const List<Shared<DataSimple>> groups = GetDataSimpleByJson(rows);
    if (groups.empty())
        return {};
    const auto merged = std::make_shared<DataClassification>();
    // Copies the whole base part of the first group, so the ids, codes, number, title and count
    // must be set after it.
    static_cast<DataSimple&>(*merged) = *groups[0];
    // The copy brought the first group's options along; the loop below adds them again as members
    // with a goal.
    merged->DataSimple::OptionDataList.clear();
    List<std::string> titles;
    for (size_t i = 0; i < groups.size(); ++i) {
        titles.push_back(groups[i]->Question);
        for (const Shared<OptionData>& option : groups[i]->OptionDataList) {
            const auto member = std::make_shared<ClassificationOptionData>(*option);
            member->OptionTitle = groups[i]->Question;
            // The goal is the group's position from 0: options of the second row get 1.
            member->GoalId = int(i);
            merged->OptionDataList.push_back(member);
        }
    }
    merged->Question = Join(titles, ",");
    merged->Num = int(groups.size());
    SetIds(*merged, type);
    SetCodes(*merged, type, index);
    merged->questionNum = index;
    if (const Shared<ResSingleSceneData> scene = FindScene(); scene && scene->GetSceneConfig()) {
        merged->SuccessAudio = scene->GetSceneConfig()->rightAudio;
        merged->ErrorAudio = scene->GetSceneConfig()->errorAudio;
    }
    return { MakeEntry(merged) };
}

WorkEntries SplitWriteFollowRemoteData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    const List<Shared<DataSimple>> strokes = GetDataSimpleByJson(rows);
    // The first stroke's own record becomes the question, not a copy, and the loop below reads
    // that same record again as the first stroke.
    const auto question = (strokes.empty() ? nullptr : strokes[0]).As<DataWriteFollow>();
    if (!question)
        return {};
    SetIds(*question, type);
    SetCodes(*question, type, index);
    question->questionNum = index;
    question->IsStrokes = true;
    question->StrokeAudioList.clear();
    for (const Shared<DataSimple>& stroke : strokes) {
        const Shared<OptionData> answer = stroke->GetAnswer();
        int number = 0;
        // One stroke without a readable number drops the whole question, as the character could
        // not be put together.
        if (!answer || !ParseValue(answer->Pronunciation, number)) {
            Log::Error(Format("question {0}: a stroke without its number", questionId));
            return {};
        }
        // The rows count strokes from 1, the list from 0: "3" is stored as 2.
        question->StrokeIndexList.push_back(number - 1);
        question->StrokeAudioList.push_back(answer->AudioName);
    }
    return { MakeEntry(question) };
}

}
