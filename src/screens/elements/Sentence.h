#pragma once
#include "screens/elements/EvenText.h"

namespace QuillbayTemplate {

using namespace engine;

// A sentence in which words are missing. Each has a place that is as wide as the longest word that may come there. The
// sentence is laid out like any text, line by line; what stands in a place is a node of its own, which goes with it.
class Sentence final : public EvenText {
    HAS_FIELDS
public:
    Ptr<Node> place; // the original of what stands where a word is missing
    float margin = 0.3f; // beside the longest word, times the size
    float longest = 34; // that a place can be, times the size; longer words get smaller there

    // The words before, between and behind the places.
    void Show(const std::vector<std::string>& parts, const List<std::string>& missing);
    List<Ptr<Node>> Places() const; // in their order, each as large as its place in the text
    void ShowAllPoint(); // to look at the layout: a mark before each character

    void WhenEnabled() override;

private:
    void PutPlaces();

    List<size_t> starts; // of the places, in the text
};

}
