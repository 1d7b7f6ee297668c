#pragma once
#include <string_view>

// The page around a player in a browser. No other player has one, so these do nothing here.
namespace QuillbayTemplate::JsBridge {

inline void AssetsBundleUpdate(float) { } // how much of the lesson is loaded, from 0 to 1
inline void SetBundleProgress(float) { }
inline void SendMessage(std::string_view) { }
inline void DisplayNone() { }

}
