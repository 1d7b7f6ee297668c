#pragma once
#include <string>

namespace QuillbayTemplate {

// A short notice above everything, and its end.
void showToast(const std::string& msg);
void closeToast(const std::string& msg);

}
