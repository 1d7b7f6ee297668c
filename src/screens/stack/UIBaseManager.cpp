/*
 * Opens, stacks and closes screens in answer to events. A screen is reused, fetched from the
 * hidden list or cloned, then initialised, and only if that succeeds does it go on the stack,
 * whose order decides what is drawn above what. Question screens also need a stage that takes
 * them, which prepares them and moves them in. Closing takes a screen off the stack and either
 * hides it for later use or destroys it.
 */
#include "screens/stack/UIBaseManager.h"

#include "data/DataSimple.h"
#include "engine/core/Log.h"
#include "engine/graphics/Arrival.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Camera.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(UIBaseManager, BaseUI, HiddenRoot, ShowUIRoot)
FIELDS(UIManager, UIBaseManager)

Ptr<UIBaseManager> UIBaseManager::_instance;

static void Place(Ptr<BaseUI> screen, Ptr<Node> parent)
{
    Node& node = screen->GetNode();
    // A screen that already hangs there keeps its place among its siblings; only position and
    // scale are reset.
    if (node.Parent() != parent)
        node.SetParent(parent.Get());
    node.SetLocalPosition({});
    node.SetScale(1);
}

// ---- Setting up

void UIBaseManager::Init()
{
    Scenes::Survive(GetNode());
    CreateUiContent();
}

void UIBaseManager::CreateUiContent()
{
    // Once there is a stage, a second call adds nothing.
    if (!stages.empty())
        return;
    // A package may bring the manager that shows everything.
    if (const Ptr<Node> full = KiteResManager::Instance()->LoadUiPrefab(ResourcesConstants::UiMgrPath))
        return AddStage(full);
    CreateSimpleManger();
    CreatGameContent();
}

void UIBaseManager::AddStage(Ptr<Node> original)
{
    const Ptr<Node> made = original->Clone(ShowUIRoot.Get());
    made->SetLocalPosition({});
    made->SetScale(1);
    // The clone stays under ShowUIRoot even if it has no stage component; it is then just not
    // asked to take questions.
    if (const Ptr<QuestionStage> stage = made->Get<QuestionStage>())
        stages.push_back(stage);
}

void UIBaseManager::CreateSimpleManger()
{
    if (const Ptr<Node> original = KiteResManager::Instance()->LoadSimplePrefab())
        AddStage(original);
}

void UIBaseManager::CreatGameContent()
{
    for (const char* name : { "QuestionGameMgr", "QuestionNewVideoMgr", "QuestionVideoMgr" }) {
        // Each is put in front, so where all three classes are registered, QuestionVideoMgr is
        // asked first, then QuestionNewVideoMgr, QuestionGameMgr and last the simple stage.
        // StageFor takes the first match, so this order matters.
        if (const Class* kind = Class::Find(name))
            stages.insert(stages.begin(), GetNode().Add(*kind).As<QuestionStage>());
    }
}

void UIBaseManager::RegisterEventMessage()
{
    Listen(this, KiteEventName::GameOver, &UIBaseManager::GameOver);
    Listen<UIBaseManager, void, BaseEventParams>(this, KiteEventName::OpenCourseUI, &UIBaseManager::DoOpenCourseUI);
    Listen(this, KiteEventName::OpenCommonUI, &UIBaseManager::OpenCommonUI);
    // CloseUI has a second overload that takes a screen; this is the one that takes the event's
    // record.
    Listen<UIBaseManager, void, BaseEventParams>(this, KiteEventName::CloseUI, &UIBaseManager::CloseUI);
}

// The listeners go by themselves, so only the resources held in this manager's name are released
// here.
void UIBaseManager::UnRegisterEventMessage() { KiteResManager::ReleaseAll(this); }

// ---- Opening

// What was destroyed without being closed is no entry any more.
const List<Ptr<BaseUI>>& UIBaseManager::Stack()
{
    std::erase_if(_uiStack, [](const Ptr<BaseUI>& ui) { return !ui; });
    return _uiStack;
}

void UIBaseManager::Push(Ptr<BaseUI> next)
{
    // This must come before Top() is asked: a screen that is already on top would otherwise name
    // itself as the one below and pause itself.
    Pop(next);
    next->beforeUIName.clear();
    if (const Ptr<BaseUI> below = Top()) {
        next->beforeUIName = below->uiName;
        below->PauseUI();
    }
    _uiStack.push_back(next);
}

bool UIBaseManager::Init(Ptr<BaseUI> screen, const std::function<void()>& init)
{
    // Taken before init runs, because the screen may be gone afterwards and the error message
    // still needs its name.
    const std::string kind(screen->GetClass().Name());
    try {
        init();
    } catch (const std::exception& problem) {
        Log::Error(Format("{0} cannot open: {1}", kind, problem.what()));
        if (screen)
            screen->GetNode().Destroy();
    }
    return bool(screen); // it may have closed itself at once
}

void UIBaseManager::OpenCommonUI(EventParams data)
{
    const auto params = data.As<UIOpenEventParams>();
    if (!params)
        return QuillDebug::LogError("UIBaseManager OpenUI Fail");
    const Ptr<BaseUI> next = GetNextUi(params->UiName);
    if (!next)
        return Log::Error("there is no screen " + params->UiName);
    // Must be set before InitUI, which may close the screen at once, and closing goes by this
    // name.
    next->uiName = params->UiName;
    if (!Init(next, [&] { next->InitUI(params); }))
        return;
    Place(next, ShowUIRoot);
    Push(next);
    RefreshSortOrder();
}

Ptr<BaseUI> UIBaseManager::QuestionOnStage()
{
    const List<Ptr<BaseUI>>& open = Stack();
    // Searched from the top, so the question opened last is found even when other screens lie
    // above it. Stack() has dropped destroyed entries, so each one can be asked.
    const auto found = std::find_if(open.rbegin(), open.rend(), [](const Ptr<BaseUI>& ui) { return ui->IsQuestion(); });
    return found == open.rend() ? nullptr : *found;
}

Ptr<QuestionStage> UIBaseManager::StageFor(Ptr<BaseUI> screen) const
{
    for (const Ptr<QuestionStage>& stage : stages) {
        if (stage && stage->Takes(*screen))
            return stage;
    }
    return nullptr;
}

void UIBaseManager::DoOpenCourseUI(EventParams data)
{
    const auto params = data.As<OpenCourseEventParams>();
    if (!params || !params->Params)
        return QuillDebug::LogError("UIBaseManager OpenUI Fail");
    // Looked up before the next screen is fetched, as GetNextUi may hand this very one back for
    // the new record.
    const Ptr<BaseUI> current = QuestionOnStage();
    const Ptr<BaseUI> next = GetNextUi(params->UiName, current, params->Params->Data);
    if (!next) {
        Log::Error("there is no screen " + params->UiName);
        if (current && !current->IsNeedStayInStack()) {
            current->Close();
            QuillDebug::Log("下一题为空");
        }
        return;
    }
    const Ptr<QuestionStage> stage = StageFor(next);
    const auto open = [&] {
        // Thrown inside the callback so that Init logs it and destroys the screen like any other
        // failed opening.
        if (!stage)
            throw std::runtime_error("nothing shows screens of its kind");
        stage->Prepare(next, params->Params->Data);
    };
    if (!Init(next, open)) // the question before it stays, until another one comes
        return;
    // Set only once the screen is prepared; on each earlier return it stays as the sender left it.
    params->isTaken = true;
    // A screen that is reused must not be taken away here, and one that wants to stay remains
    // below the new one.
    if (current && current != next && !current->IsNeedStayInStack()) {
        Pop(current);
        if (current->CloseSetOrder && current->CachedCanvas) {
            // Off the stack, it gets no new order from RefreshSortOrder, so this one lasts while
            // it leaves: 300 becomes 250, for example.
            const int newOrder = current->CachedCanvas->Order() - 50;
            current->CachedCanvas->SetOrder(newOrder);
            QuillDebug::Log(Format("关闭时，设置order层级，UIName = {0}, newOrder = {1}", current->uiName, newOrder));
        }
    }
    // Comes after the old question was popped, so beforeUIName names what lay below that question
    // and not the question itself.
    Push(next);
    // Not awaited: the orders are set without waiting for the move to end.
    stage->Translate(current, next);
    RefreshSortOrder();
}

Ptr<BaseUI> UIBaseManager::GetNextUi(const std::string& nextUIName, Ptr<BaseUI> current, Shared<DataBase> next)
{
    // The cheapest source comes first: the screen on stage, then a hidden one of that name, then a
    // new clone.
    if (IsSameUiPanel(current, next))
        return current;
    if (const Ptr<BaseUI> hidden = FetchUIInHiddenList(nextUIName)) {
        // CloseUI switched the node off when it put the screen away.
        hidden->GetNode().SetShown(true);
        return hidden;
    }
    const Ptr<Node> original = KiteResManager::Instance()->LoadUiPrefab(nextUIName);
    // The original is checked before cloning, so one without a BaseUI leaves no useless copy
    // behind.
    return original && original->Get<BaseUI>() ? original->Clone(ShowUIRoot.Get())->Get<BaseUI>() : nullptr;
}

bool UIBaseManager::IsSameUiPanel(Ptr<BaseUI> currentUi, Shared<DataBase> next) const
{
    const Shared<DataBase> shown = currentUi && currentUi->IsQuestion() ? currentUi->ShownData() : nullptr;
    if (!shown || !next)
        return false;
    // A container keeps its screen for the next question inside it, a game also for the next game of its kind.
    if (next->IsGame() ? next->PrefabName != shown->PrefabName : next.As<DataSimple>() || next != shown)
        return false;
    // A record without simple data counts as different, and so does another QType or ModeId under
    // the same prefab.
    const Shared<DataSimple> now = shown->GetSimpleData(0), then = next->GetSimpleData(0);
    return now && then && now->QType == then->QType && now->ModeId == then->ModeId;
}

// ---- Closing

void UIBaseManager::CloseUI(EventParams data)
{
    const auto params = data.As<UICloseEventParams>();
    if (!params)
        return QuillDebug::LogError("UIBaseManager CloseUI Fail");
    // With isReference the screen itself is given; otherwise the topmost one of that name is
    // meant. If none is found, ui is null, which both ways of closing accept.
    const Ptr<BaseUI> ui = params->isReference ? params->Data : FetchUIInStack(params->uiName);
    Pop(ui);
    // A screen that will be needed again is kept hidden, the other is destroyed.
    if (params->isRepeat)
        CloseUI(ui);
    else
        CloseAndDestory(ui);
}

void UIBaseManager::CloseUI(Ptr<BaseUI> ui)
{
    // The caller has already popped the screen, so those that remain are numbered without it.
    RefreshSortOrder();
    if (ui) {
        ui->GetNode().SetParent(HiddenRoot.Get());
        ui->GetNode().SetShown(false);
        ui->OnClose();
        // Closing a hidden screen again must not list it twice, or it could be handed out twice.
        if (!_hiddenList.Contains(ui))
            _hiddenList.push_back(ui);
    }
    // Done even when no screen was given, so that the top one does not stay paused.
    if (const Ptr<BaseUI> top = Top())
        top->ResumeUI();
    if (ui) {
        KiteResManager::Instance()->UnUseAssetByBaseUI(this, UIUtil::GetUINameByEventParams(ui->uiName));
        Send(KiteEventName::FinishCloseUI, std::make_shared<FinishCloseUIEvent>(ui->uiName));
    }
}

void UIBaseManager::CloseAndDestory(Ptr<BaseUI> ui)
{
    if (ui)
        ui->GetNode().Destroy();
}

void UIBaseManager::CloseAll()
{
    // The list is emptied before the first screen goes, so whatever runs during destruction finds
    // no half-cleared stack.
    for (const Ptr<BaseUI>& ui : std::exchange(_uiStack, {}))
        CloseAndDestory(ui);
    for (const Ptr<BaseUI>& ui : std::exchange(_hiddenList, {}))
        CloseAndDestory(ui);
}

Task<> UIBaseManager::GiveWay(Ptr<BaseUI> ui)
{
    if (!ui)
        co_return;
    // Off the stack at once, so it no longer counts as the question on stage, though it stays in
    // sight until the wait is over.
    Pop(ui);
    // Taps must not reach a question that is only waiting to be removed.
    ui->GetNode().GetOrAdd<AlphaGroup>()->catchesTaps = false;
    co_await PicturesArrive();
    CloseAndDestory(ui);
}

void UIBaseManager::GameOver() { GiveWay(QuestionOnStage()); }

// ---- Looking up

Ptr<BaseUI> UIBaseManager::FetchUIInStack(const std::string& uiName)
{
    for (size_t i = _uiStack.size(); i-- > 0;) {
        const Ptr<BaseUI> ui = _uiStack[i];
        if (!ui || ui->uiName != uiName)
            continue;
        // Finding a screen also moves it to the top. Changing the list inside the loop does no
        // harm, because the method returns right after.
        Pop(ui);
        _uiStack.push_back(ui);
        return ui;
    }
    return nullptr;
}

Ptr<BaseUI> UIBaseManager::FetchUIInHiddenList(const std::string& nextUIName)
{
    std::erase_if(_hiddenList, [](const Ptr<BaseUI>& ui) { return !ui; });
    // Held by value: a reference into the list would no longer be good after Remove, and the
    // screen is still to be returned.
    for (const Ptr<BaseUI> ui : _hiddenList) {
        if (ui->uiName != nextUIName)
            continue;
        _hiddenList.Remove(ui);
        return ui;
    }
    return nullptr;
}

Vec2 UIBaseManager::GetTransformInUiPosition(const Node& node) const
{
    return TransformToCanvasLocalPosition(node, *GetNode().GetAbove<Canvas>());
}

Vec2 UIBaseManager::TransformToCanvasLocalPosition(const Node& current, const Canvas& canvas)
{
    const Node& whole = canvas.GetNode();
    const View view = Camera::ViewOf(whole);
    const Vec2 place = view.Under(view.OnCanvas(current.RootPosition()), whole.ToRoot()).value_or(Vec2());
    // Moves the result from the node's pivot to the point that matches the canvas's pivot. A node
    // of 100 by 40 with pivot (0, 0) on a canvas with pivot (0.5, 0.5) adds (50, 20).
    return place + current.Size() * (whole.Pivot() - current.Pivot());
}

bool UIBaseManager::CheckUiIsHide(const std::string& name) const
{
    // Destroyed entries may still be listed, since only FetchUIInHiddenList clears them out.
    return std::any_of(
        _hiddenList.begin(), _hiddenList.end(), [&](const Ptr<BaseUI>& ui) { return ui && ui->uiName == name; });
}

void UIBaseManager::RefreshSortOrder()
{
    // Counted from the bottom of the stack: the first screen gets OrderStart, the third OrderStart
    // plus twice OrderInterval.
    int order = OrderStart;
    for (const Ptr<BaseUI>& ui : Stack()) {
        SetUICanvasOrder(ui, order);
        order += OrderInterval;
    }
}

void UIBaseManager::SetUICanvasOrder(Ptr<BaseUI> ui, int canvasOrder)
{
    // A screen that made no canvas of its own gets one here, so each entry of the stack can be
    // ordered.
    const Ptr<Canvas> canvas = ui->GetNode().GetOrAdd<Canvas>();
    canvas->SetOverridesSorting(true);
    canvas->SetOrder(canvasOrder);
}

}
