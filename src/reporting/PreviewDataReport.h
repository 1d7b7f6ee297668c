#pragma once
#include "reporting/DataReportBase.h"

namespace QuillbayTemplate {

// What a question of a preview lesson has to tell.
struct ReportPreviewData : Record {
    HAS_FIELDS
    std::string ToDataString() const { return ToJson(*this); }
};

// One attempt to read a flash card aloud.
struct FlashCardReadFollow : Record {
    HAS_FIELDS
    std::optional<Bytes> mp3Bytes;
    std::optional<std::string> xfResult;
    float xfScore = 0, xsScore = 0, score = 0;
    std::optional<std::string> xsResult;
    int useLineType = -1;
    int starNum = 0;
};

struct PreviewFlashCard : ReportPreviewData {
    HAS_FIELDS
    List<FlashCardReadFollow> readFollowData;
};

struct PreviewDataReportEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string encodeParams;
    int platform = 1;
    int questionNum = 0;
    std::string remark;
    int64_t reportTime = 0; // in seconds
    Shared<ReportPreviewData> previewData;
    std::string extPhrase;
};

class PreviewDataReport : public ReportOf<PreviewDataReportEntity> {
    void Fill(PreviewDataReportEntity& entity, DataSimple& data, ReportedLogic& logic) override;
};

}
