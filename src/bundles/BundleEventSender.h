#pragma once
#include "screens/dialogs/Toasts.h"

namespace QuillbayTemplate::BundleEventSender {

inline void SendExecpTip(const std::string& msg) { showToast(msg); }

}
