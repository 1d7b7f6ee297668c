#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

using namespace engine;

class BaseUI;
class ShowWordMgr;
struct DataSimple;

// What is on a flash card: its picture, or its word with the pinyin.
class CardFace final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> Icon;
    Ptr<QuillbayTemplate::ShowWordMgr> ShowWordMgr;

    void Init(const DataSimple& card, Ptr<BaseUI> screen);
    void Show(bool isPicture); // the other one where the card has none
    std::string Seen() const { return isPictureSeen ? picture : word + pinyin; } // by which the pupil knows it

private:
    std::string picture, word, pinyin;
    bool isPictureSeen = false;
};

}
