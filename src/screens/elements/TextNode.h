#pragma once
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// Words in up to three texts, for Chinese characters, pinyin and English. It shows the one that suits the lesson's
// language and the words; a template may lack any of them.
class TextNode : public Component {
    HAS_FIELDS
public:
    Ptr<Text> CnWord, PyWord, EnWord;
    Ptr<SizeFitter> CnContentSizeFitter, PyContentSizeFitter, EnContentSizeFitter;
    std::string Words;
    std::string uiName; // begins its log lines

    void SetText(const std::string& words); // shows and hides nothing
    void RefreshSetText(const std::string& words) { SetText(words); }
    void Show();
    void Hide();
    void SetColor(Colour color);

private:
    void ShowOnly(Ptr<Text> shown);
    void Tell(const char* what) const;
};

}
