#pragma once
#include "startup/LangManager.h"

namespace QuillbayTemplate {

// A short notice above everything, and its end.
void showToast(const std::string& msg);
void closeToast(const std::string& msg);

void ReportEnterClassInfo(); // the lesson begins

}
