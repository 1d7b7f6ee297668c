#pragma once
#include "lesson/SeriesUI.h"

namespace QuillbayTemplate {

class FunLogicBase;
struct FunDataContainer;

// The screen of a fun activity: its background, and on it the page that plays its questions.
class QFunBaseUI : public SeriesUI {
    HAS_FIELDS
public:
    Shared<FunDataContainer> FunConstant() const;
    std::string GetBgName() override;

    using SeriesUI::SetBg;
    void SetBg(const FunLogicBase& logic); // as the record says that the background belongs to

protected:
    Ptr<Node> LoadPage(const std::string& name) override;
    Ptr<Sprite> LoadBackground(const std::string& name) override;
};

}
