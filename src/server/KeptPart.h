#pragma once
#include <cstdint>
#include <string>

// What a download left that broke off: PATH.download holds the bytes that came, and behind them, in 32 digits, when the
// server's file was last modified, in steps of 100 ns since the year 1.
namespace QuillbayTemplate::KeptPart {

struct Part {
    int64_t length = 0; // of the bytes alone
    int64_t version = 0; // in Unix seconds
};

Part Of(const std::string& path); // nothing when it cannot be gone on with
void Keep(const std::string& path, int64_t version); // once no more bytes come; without a version it is of no use
void Drop(const std::string& path);

}
