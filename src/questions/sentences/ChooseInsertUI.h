#pragma once
#include "questions/sentences/BlanksUI.h"

namespace QuillbayTemplate {

class Sentence;

// Sentences with numbers and blanks, and words to fill them with.
class ChooseInsertUI : public BlanksUI {
    HAS_FIELDS
public:
    Ptr<Sentence> sentences;
    std::string DotStr = ". "; // behind a number

protected:
    void Build() override;
};

}
