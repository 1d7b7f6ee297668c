#include "lesson/QuestionMgr.h"

#include "engine/graphics/Sprite.h"
#include "launch/LessonData.h"
#include "lesson/QSimpleBaseUI.h"
#include "resources/KiteResManager.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(QuestionMgr, QuestionSimpleMgr)

bool QuestionMgr::Takes(BaseUI& next) const { return dynamic_cast<QuestionBaseUI*>(&next); }

void QuestionMgr::Arrange(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next)
{
    if (const Ptr<QSimpleBaseUI> simple = next.As<QSimpleBaseUI>())
        ShowBackground(current, simple);
    else if (current.As<QSimpleBaseUI>())
        RemoveBackground();
}

// The old question stays beside the stage until the next one begins.
Task<> QuestionMgr::Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next)
{
    if (current->IsNeedStayInStack())
        co_return;
    co_await current->MoveOut(next);
    co_await current->Delay(500ms);
    UIHelp::Close(current);
}

Ptr<Sprite> QuestionMgr::LoadBackground(const std::string& name)
{
    const bool isStreamed = LessonData::instance().CurrentClassType == ClassType::Stream;
    const Ptr<Sprite> own = isStreamed && !name.empty() ? KiteResManager::Instance()->LoadSprite(this, name) : nullptr;
    return own ? own : QuestionSimpleMgr::LoadBackground(name);
}

}
