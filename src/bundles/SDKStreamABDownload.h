#pragma once
#include "bundles/HomeWorkResDownLoadMgr.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate::SDKStreamABDownload {

// Brings the files of a streamed lesson onto the device, and takes out the questions whose files did not come. What
// cannot be read at all throws.
Task<ClassErrorStatus> StartDownload(ResProgressEvent callBack);

// What lacks a file keeps its place in a group of an evaluation, whose rules go on from it; but nobody plays it.
void LeaveOut(const QuillAIContainer& group);

inline void (*ReportSkipped)(const List<int64_t>& questionIds) = nullptr; // set by the reporter

}
