#pragma once
#include "lesson/SimpleBaseLogic.h"
#include "questions/matching/Sides.h"

namespace QuillbayTemplate {

// Plays the questions in which options belong together by twos. Each pair is reported when it is found, with the
// attempts that it took; a wrong attempt counts for the pair of the option that was chosen first.
class PairLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    Sides Deal(int seed);
    bool BelongTogether(const Shared<OptionData>& one, const Shared<OptionData>& other) const;
    // The first one that was chosen may stand on the second side.
    bool CheckLinesResult(Shared<OptionData> first, Shared<OptionData> second, bool isInOrder = true);
    bool HasAllPairs() const { return OverOption.size() == 2 * pairs.first.size(); }
    void QuestionSuccess() override; // tells about the question as a whole

    int CalculateStarNum() override; // what the pairs have earned on average
    Map<std::string, std::string> GetSimpleExtra() override;
    std::vector<bool> GetQuestionResult() override { return { WrongNumDic.empty() }; }
    std::string GetFirstAnswers() override;
    std::string GetRightAnswers(DataSimple& data) override;

    // Of the pair that is reported.
    int GetStarNum() override;
    int GetClickNum() override { return WrongAttempts() + 1; }
    std::string GetReportCommitContent() override;
    std::string GetReportPicPath() override;
    std::string GetRightOptionContent(DataSimple&) override { return GetReportCommitContent(); }
    std::string GetRightImage(DataSimple&) override { return GetReportPicPath(); }
    int GetRightOptionContentCharNum(DataSimple& data) override;
    void ReportTrackingData() override;

protected:
    virtual std::string KeyOf(const OptionData& option) const = 0; // both of a pair have the same
    virtual Sides GetSides() const = 0;

    List<Shared<OptionData>> OverOption, CurOptionDataList; // those that are joined; the two that are judged

private:
    int WrongAttempts() const;

    Sides pairs; // face to face
    Map<std::string, int> WrongNumDic; // by key
    Map<std::string, Shared<OptionData>> mistakes; // by key: with what the first one of a pair was joined wrongly first
};

// Each option names its partner: pictures and words, words and their pinyin, the halves of sentences.
class ComplexLineSelectLogic : public PairLogic {
    HAS_FIELDS
public:
    std::string GetAllRightOptionContent(DataSimple& data) override;

protected:
    std::string KeyOf(const OptionData& option) const override;
    Sides GetSides() const override;
};

// Each option stands on both sides, as its picture and as its word.
class LinesSelectLogic : public PairLogic {
    HAS_FIELDS
public:
    std::string GetReportCommitContent() override { return OverOption.empty() ? "" : OverOption.back()->Option; }
    std::string GetReportPicPath() override;
    std::string GetRightOptionContent(DataSimple& data) override;
    std::string GetRightImage(DataSimple& data) override { return SimpleBaseLogic::GetRightImage(data); }
    std::string GetAllRightOptionContent(DataSimple& data) override;

protected:
    std::string KeyOf(const OptionData& option) const override { return option.Option; }
    Sides GetSides() const override { return { CurrentData->GetOptionList(), CurrentData->GetOptionList() }; }
};

}
