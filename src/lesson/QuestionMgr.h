#pragma once
#include "lesson/QuestionSimpleMgr.h"

namespace QuillbayTemplate {

// The stage of packages that bring its template. It shows every kind of screen; the simple ones share the background,
// which leaves with them.
class QuestionMgr : public QuestionSimpleMgr {
    HAS_FIELDS
public:
    bool Takes(BaseUI& next) const override;

protected:
    void Arrange(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next) override;
    Task<> Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next) override;
    Ptr<Sprite> LoadBackground(const std::string& name) override;
};

}
