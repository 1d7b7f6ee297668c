#include "questions/matching/PairLogic.h"

#include "foundation/Languages.h"
#include "launch/QuillDebug.h"
#include "questions/matching/PairData.h"
#include "speech/BizLangConfig.h"

namespace QuillbayTemplate {

FIELDS(PairLogic, SimpleBaseLogic)
FIELDS(ComplexLineSelectLogic, PairLogic)
ALSO_NAMED(ComplexLineSelectLogic, ClassInComplexLineSelectLogic, EvaComplexLineSelectLogic, SentenceLineSelectLogic,
    EvaSentenceLineSelectLogic, SelectPicToInsertLogic, EvaSelectPicToInsertLogic)
FIELDS(LinesSelectLogic, PairLogic)
ALSO_NAMED(LinesSelectLogic, ClassInLinesSelectLogic)

void PairLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    OverOption.clear();
    CurOptionDataList.clear();
    WrongNumDic.Clear();
    mistakes.Clear();
    OpenUI(data);
}

Sides PairLogic::Deal(int seed)
{
    pairs = GetSides();
    if (pairs.first.empty())
        throw std::runtime_error("none of its options has a partner");
    Sides sides = pairs;
    sides.Shuffle(seed, CurrentData->GetOptionList().size() > 2,
        [this](const auto& one, const auto& other) { return BelongTogether(one, other); });
    return sides;
}

bool PairLogic::BelongTogether(const Shared<OptionData>& one, const Shared<OptionData>& other) const
{
    return KeyOf(*one) == KeyOf(*other);
}

bool PairLogic::CheckLinesResult(Shared<OptionData> first, Shared<OptionData> second, bool isInOrder)
{
    const bool isRight = BelongTogether(first, second);
    const std::string key = KeyOf(*first);
    CurOptionDataList = { first, second };
    if (isRight) {
        OverOption.push_back(first);
        OverOption.push_back(second);
        ReportData();
    } else if (!key.empty()) {
        ++WrongNumDic[key];
        const std::string line = KeyOf(isInOrder ? *first : *second);
        if (!mistakes.Contains(line))
            mistakes[line] = isInOrder ? second : first;
    }
    CurOptionDataList.clear();
    return isRight;
}

int PairLogic::WrongAttempts() const
{
    return CurOptionDataList.empty() ? 0 : WrongNumDic.ValueOr(KeyOf(*CurOptionDataList[0]));
}

// ---- Stars

static int StarsAfter(int wrongAttempts) { return std::max(3 - wrongAttempts, 1); }

int PairLogic::GetStarNum() { return StarsAfter(WrongAttempts()); }

int PairLogic::CalculateStarNum()
{
    const int count = int(pairs.first.size());
    if (!count)
        return 0;
    int total = 3 * count;
    for (const auto& [key, count] : WrongNumDic)
        total -= 3 - StarsAfter(count);
    return int(std::lround(float(total) / float(count)));
}

// ---- What an evaluation shows

// Pictures are known by their addresses.
static std::string EndOf(const OptionData& option)
{
    return option.PicName.empty() ? Utils::ReplacePoint(option.Option)
                                  : "https://" + option.PicName.substr(0, option.PicName.find('|'));
}

static std::string Line(const OptionData& first, const OptionData& second)
{
    return EndOf(first) + " - " + EndOf(second);
}

std::string PairLogic::GetFirstAnswers()
{
    std::vector<std::string> lines;
    for (size_t i = 0; i < pairs.first.size(); ++i) {
        const Shared<OptionData> mistake = mistakes.ValueOr(KeyOf(*pairs.first[i]));
        lines.push_back(Line(*pairs.first[i], mistake ? *mistake : *pairs.second[i]));
    }
    return Join(lines, ",");
}

std::string PairLogic::GetRightAnswers(DataSimple&)
{
    std::vector<std::string> lines;
    for (size_t i = 0; i < pairs.first.size(); ++i)
        lines.push_back(Line(*pairs.first[i], *pairs.second[i]));
    return Join(lines, " | ");
}

// ---- Reports

// The pairs are told one by one; this record comes once, for all of them.
void PairLogic::ReportTrackingData()
{
    if (CurOptionDataList.empty())
        SimpleBaseLogic::ReportTrackingData();
}

void PairLogic::QuestionSuccess()
{
    try {
        ReportTrackingData();
    } catch (const std::exception& problem) {
        QuillDebug::LogError(Format("a question is not reported: {0}", problem.what()));
    }
}

// The servers expect these sums as they are: "cnt" adds up the errors so far, pair by pair.
Map<std::string, std::string> PairLogic::GetSimpleExtra()
{
    int attempts = 0, errors = 0;
    for (const auto& [key, count] : WrongNumDic) {
        errors += count;
        attempts += errors + 1;
    }
    return { { "cnt", ReportedCount(attempts) }, { "errCnt", ReportedCount(errors) } };
}

static std::string BothOf(const List<Shared<OptionData>>& pair, std::string OptionData::* text, const char* separator)
{
    return pair.empty() ? "" : *pair[0].*text + separator + *pair[1].*text;
}

std::string PairLogic::GetReportCommitContent() { return BothOf(CurOptionDataList, &OptionData::Option, "-"); }
std::string PairLogic::GetReportPicPath() { return BothOf(CurOptionDataList, &OptionData::PicName, "|"); }

int PairLogic::GetRightOptionContentCharNum(DataSimple&)
{
    return CurOptionDataList.empty()
        ? 0
        : int(Length(BizLangConfig::Instance().GetLangCharacter(CurOptionDataList[0]->Option)));
}

// ---- Which two are a pair

std::string ComplexLineSelectLogic::KeyOf(const OptionData& option) const
{
    return ToText(dynamic_cast<const ComplexLineSelectOptionData&>(option).GoalId);
}

Sides ComplexLineSelectLogic::GetSides() const
{
    Map<std::string, List<Shared<OptionData>>> pairs;
    for (const Shared<OptionData>& option : CurrentData->GetOptionList())
        pairs[KeyOf(*option)].push_back(option);
    Sides sides;
    for (const auto& [key, pair] : pairs) {
        if (pair.size() != 2) {
            QuillDebug::LogError(
                Format("pair {0} of \"{1}\" is left out: {2} options", key, CurrentData->Question, pair.size()));
            continue;
        }
        sides.first.push_back(pair[0]);
        sides.second.push_back(pair[1]);
    }
    return sides;
}

std::string ComplexLineSelectLogic::GetAllRightOptionContent(DataSimple& data)
{
    const List<Shared<OptionData>> options = data.GetOptionList();
    std::string all;
    for (size_t i = 0; i < options.size(); ++i)
        all += (i == 0 ? "" : i % 2 ? " - " : " | ") + options[i]->Option;
    return all;
}

std::string LinesSelectLogic::GetReportPicPath()
{
    return OverOption.empty() ? "" : CurrentData->GetPicName(OverOption.back()->PicName);
}

std::string LinesSelectLogic::GetRightOptionContent(DataSimple&)
{
    return CurOptionDataList.empty() ? "" : CurOptionDataList[0]->Option;
}

std::string LinesSelectLogic::GetAllRightOptionContent(DataSimple& data)
{
    return Join(data.OfOptions(&OptionData::Option), " - ");
}

}
