/*
 * Fills the record of a preview question with its remark, its extra phrase and the data its logic
 * hands over, such as the reading attempts of a flash card.
 */
#include "reporting/PreviewDataReport.h"

namespace QuillbayTemplate {

FIELDS(ReportPreviewData, Record)
FIELDS(FlashCardReadFollow, Record, mp3Bytes, xfResult, xfScore, xsScore, score, xsResult, useLineType, starNum)
FIELDS(PreviewFlashCard, ReportPreviewData, readFollowData)
FIELDS(PreviewDataReportEntity, DataReportBaseEntity, encodeParams, platform, questionNum, remark, reportTime,
    previewData, extPhrase)

void PreviewDataReport::Fill(PreviewDataReportEntity& entity, DataSimple& data, ReportedLogic& logic)
{
    entity.remark = GetRemarks(data, logic);
    entity.extPhrase = logic.GetExtPhrase();
    // May be null; QuestionDebugInfo tests for that before printing.
    entity.previewData = logic.GetReportPreviewData();
}

}
