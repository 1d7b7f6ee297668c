#pragma once
#include "foundation/Constants.h"
#include "lesson/OptionCard.h"

namespace QuillbayTemplate {

// A card that shows its option as a picture, in words, or both. Where a picture is missing, it has words.
class MatchCard : public OptionCard {
    HAS_FIELDS
public:
    Ptr<Image> Icon;
    Ptr<Text> ShowText;

    void Init(Shared<QuillbayTemplate::OptionData> optionData, int index) override;
    std::string Face() const override;
    void ShowAs(QuillbayConstant::LineItemType type);
    void ShowAsAnswer(); // its second picture, if it has two
    void ShowWithWords(); // also its picture, if it stands as one

private:
    std::string Picture(bool isSecond) const;
    void Show(const std::string& picture, const std::string& words);

    std::string shownPicture;
};

}
