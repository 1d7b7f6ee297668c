#pragma once
#include <string>

namespace QuillbayTemplate {

struct HomeWorkDataReportEntity;
struct PreviewDataReportEntity;

// Records as the log shows them.
namespace QuestionDebugInfo {

std::string Describe(const HomeWorkDataReportEntity& record);
std::string Describe(const PreviewDataReportEntity& record);

}

}
