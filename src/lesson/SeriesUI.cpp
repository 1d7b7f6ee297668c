#include "lesson/SeriesUI.h"

#include "data/QuestionSeries.h"
#include "engine/core/Log.h"
#include "engine/graphics/Arrival.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "launch/FrameRate.h"
#include "lesson/Backdrop.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/QuestionLogicBase.h"
#include "resources/KiteResManager.h"
#include "screens/animation/Motions.h"
#include "screens/dialogs/LoadingMaskMgr.h"

namespace QuillbayTemplate {

FIELDS(SeriesUI, QuestionBaseUI, ShowPanelRectTransform)

void SeriesUI::InitUI(Shared<QuillbayTemplate::DataBase> data)
{
    const auto series = data.As<QuestionSeries>();
    const Shared<DataSimple> question = series ? series->CurrentQuestion() : nullptr;
    if (!question)
        throw std::runtime_error("there is no question in it");
    const bool isNew = std::exchange(entry, series->Entry()) != series->Entry();
    QuestionBaseUI::InitUI(data);
    if (IsSetTargetFrame)
        Utils::SetTargetFrame(QuillbayConstant::MidTargetFrameRate);
    uiName = data->PrefabName;
    if (_nextUi) // it was still on its way
        _nextUi->GetNode().Destroy();
    SetBg(GetBgName(), isNew && _currentUi);

    const Ptr<QSimpleBaseUI> page = isNew || !_currentUi ? MakePage(question->PrefabName) : _currentUi;
    page->InitUI(question, entry->LogicBase);
    page->uiName = question->PrefabName;
    if (!_currentUi) {
        _currentUi = page;
    } else if (page != _currentUi) {
        _nextUi = page;
        page->GetNode().SetLocalPosition({ PageWidth(), 0 });
    }
}

Ptr<QSimpleBaseUI> SeriesUI::MakePage(const std::string& name)
{
    const Ptr<Node> original = LoadPage(name);
    const Ptr<Node> made = original ? original->Clone(&GetNode()) : nullptr;
    const Ptr<QSimpleBaseUI> page = made ? made->Get<QSimpleBaseUI>() : nullptr;
    if (!page)
        throw std::runtime_error("there is no page " + name);
    made->ResetPlace();
    made->SetShown(true);
    return page;
}

Task<> SeriesUI::SetBg(std::string name, bool slides)
{
    if (!ImageBg || name.empty() || std::exchange(bgName, name) == name)
        co_return;
    const Ptr<Sprite> picture = LoadBackground(name);
    if (!picture)
        Log::Error("there is no background " + name);
    if (_currentUi) // the one before is still to be seen
        co_await PicturesArrive(); // even when the next question begins meanwhile
    if (bgName != name) // another one came meanwhile
        co_return;
    if (picture && slides)
        co_await SlideInBackground(ImageBg, picture)->End(Ct());
    else if (picture)
        ImageBg->SetSprite(picture);
}

float SeriesUI::PageWidth() const
{
    return ShowPanelRectTransform ? ShowPanelRectTransform->Width() : Screen::CanvasSize().x;
}

Task<> SeriesUI::OwnAni()
{
    const Seconds time { UIConstants::MoveTime };
    _currentUi->OnClose(); // what it was still doing would count for the next entry
    MoveTo(&_currentUi->GetNode(), { -PageWidth(), 0 }, time);
    co_await MoveTo(&_nextUi->GetNode(), {}, time)->End(Ct());
    _currentUi->GetNode().Destroy();
    _currentUi = std::exchange(_nextUi, {});
}

Task<> SeriesUI::PlayStartAudio()
{
    if (const Ptr<QSimpleBaseUI> page = _nextUi) {
        co_await AwaitPictures(&page->GetNode(), Ct());
        if (page != _nextUi) // another one came meanwhile
            co_return;
        co_await OwnAni();
        co_await UIUtil::CheckMaskIsClose();
    }
    if (_currentUi)
        co_await _currentUi->PlayStartAudio();
}

Task<> SeriesUI::MoveOut(Ptr<QuestionBaseUI> next)
{
    if (_currentUi)
        _currentUi->OnClose();
    return QuestionBaseUI::MoveOut(next);
}

void SeriesUI::OnClose()
{
    QuestionBaseUI::OnClose();
    for (const Ptr<QSimpleBaseUI>& page : { std::exchange(_currentUi, {}), std::exchange(_nextUi, {}) }) {
        if (!page)
            continue;
        page->OnClose();
        page->GetNode().Destroy();
    }
    entry = nullptr;
    bgName.clear(); // its picture is released
}

void SeriesUI::WhenDisabled()
{
    QuestionBaseUI::WhenDisabled();
    KiteResManager::ReleaseAll(this);
}

Ptr<BaseUI> SeriesUI::GetNowShowUI() { return _currentUi; }

std::string SeriesUI::GetBgName() { return entry ? entry->GetBgName() : ""; }

}
