#pragma once
#include "engine/core/List.h"

namespace QuillbayTemplate {

// "The cat [likes] [fish]." is the words in brackets, and the texts before, between and behind them.
struct Bracketed {
    std::vector<std::string> texts; // one more than words
    engine::List<std::string> words;

    explicit Bracketed(std::string_view text);
};

}
