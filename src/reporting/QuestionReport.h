#pragma once
#include "reporting/QuestionEntity.h"

namespace QuillbayTemplate {

// The answers of every question, whatever the course type.
namespace QuestionReport {

void ReportData(const HomeWorkBaseEntity& sendData);
inline void ReportHomeWorkDotData(const HomeWorkEntity& sendData) { ReportData(sendData); }
void ReportSkipped(const List<int64_t>& questionIds); // they could not be shown

}

// The end of an evaluation.
struct EvaOverReportDataEntity : DataReportBaseEntity {
    HAS_FIELDS
};
namespace EvaReport {
void ReportData(const EvaOverReportDataEntity& sendData);
}

// The end of a unit's evaluation.
struct EvaUnitOverReportDataEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string traceId;
    int64_t paperId = 0, lessonid = 0, studentId = 0;
};
namespace EvaUnitReport {
void ReportData(const EvaUnitOverReportDataEntity& sendData); // nothing for other evaluations, and without its ids
}

}
