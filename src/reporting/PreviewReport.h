/*
 * Declares the events a preview lesson can report and the record they are sent in. Each event
 * hands the three common figures to PreviewDataBase and may add a field of its own, which
 * ReportData puts into the record's extra. A new kind of event therefore needs no change to
 * PreviewEntity.
 */
#pragma once
#include "foundation/Constants.h"
#include "reporting/ReportDataQueue.h"

namespace QuillbayTemplate {

// What an event of a preview lesson tells: three figures that all have, and fields of its own.
struct PreviewDataBase : Record {
    HAS_FIELDS
    int finish = 0;
    float dimensionVal = 0;
    int64_t duration = 0;

    PreviewDataBase() = default;
    PreviewDataBase(int finish, float dimensionVal, int64_t duration)
        : finish(finish), dimensionVal(dimensionVal), duration(duration)
    {
    }
};

// The only event here whose constructor sets finish to 1.
struct AllFinish : PreviewDataBase {
    HAS_FIELDS
    explicit AllFinish(int duration = 0) : PreviewDataBase(1, 0, duration) { }
};
// Like AllFinish, but finish stays 0.
struct AllPairFinish : PreviewDataBase {
    HAS_FIELDS
    explicit AllPairFinish(int duration = 0) : PreviewDataBase(0, 0, duration) { }
};
// All three figures stay 0 unless the caller sets them, so the event's name carries the message.
struct AudioPlay : PreviewDataBase {
    HAS_FIELDS
};
// Has a fixed dimensionVal of 1; the count of drags goes separately, as cnt.
struct MakePair : PreviewDataBase {
    HAS_FIELDS
    int cnt;
    explicit MakePair(int dragCnt = 0) : PreviewDataBase(0, 1, 0), cnt(dragCnt) { }
};
struct VoiceScore : PreviewDataBase {
    HAS_FIELDS
    int star;
    // Drops the fraction of the score: 87.9 is sent as 87. The stars go in extra.
    explicit VoiceScore(float score = 0, int star = 0) : PreviewDataBase(0, std::trunc(score), 0), star(star) { }
};

// The event as it is sent.
struct PreviewEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string encodeParams;
    // Stay 0 when there is no current entry or question to read them from.
    int64_t templateId = 0, sceneId = 0, questionId = 0;
    int questionType = 0;
    int finish = 0;
    float dimensionVal = 0;
    int64_t duration = 0;
    std::string eventName;
    int64_t ts = 0; // in milliseconds
    // The event's own fields, by name, with their values printed as text.
    Map<std::string, std::string> extra;

    // Leaves ts at 0; the other constructor stamps it.
    PreviewEntity() = default;
    PreviewEntity(
        std::string eName, int finish, float dimensionVal, int64_t duration, Map<std::string, std::string> extra);
};

namespace PreviewReport {
// Only preview lessons tell.
void ReportData(QuillbayConstant::PreviewEventName eventNameType, const PreviewDataBase& data);
// In any lesson.
void ReportData(
    std::string eName, int finish, float dimensionVal, int64_t duration, Map<std::string, std::string> extra);

// {"records":[{"value":…}]}, as some servers take them.
using Envelope = Map<std::string, List<Map<std::string, Shared<PreviewEntity>>>>;
Envelope MakeUpReportData(Shared<PreviewEntity> data);
}

}
