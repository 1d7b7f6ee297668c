#pragma once
#include "engine/ui/Canvas.h"
#include "screens/stack/QuestionStage.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

// Owns the screens that are open, as a stack with the top one in front. Everybody else opens and closes them by events.
class UIBaseManager : public BaseUI {
    HAS_FIELDS
public:
    static constexpr int OrderInterval = 100, OrderStart = 200;

    Ptr<Node> HiddenRoot, ShowUIRoot; // above the hidden screens, and above the open ones

    static Ptr<UIBaseManager> Instance() { return _instance; }

    virtual void Init();
    void CreateUiContent();
    void CreateSimpleManger(); // for simple questions
    void CreatGameContent(); // for games and films

    Ptr<BaseUI> GetNextUi(
        const std::string& nextUIName, Ptr<BaseUI> current = nullptr, Shared<DataBase> next = nullptr);
    bool IsSameUiPanel(Ptr<BaseUI> currentUi, Shared<DataBase> next) const;
    Ptr<BaseUI> FetchUIInStack(const std::string& uiName); // brings it to the top
    Ptr<BaseUI> FetchUIInHiddenList(const std::string& nextUIName);
    bool CheckUiIsHide(const std::string& uiName) const;
    void CloseUI(Ptr<BaseUI> ui); // hides it for another use
    void CloseAndDestory(Ptr<BaseUI> ui);
    Task<> GiveWay(Ptr<BaseUI> ui); // leaves the stack at once, and the screen when the next one has its pictures
    void RefreshSortOrder();
    static void SetUICanvasOrder(Ptr<BaseUI> ui, int canvasOrder);
    const List<Ptr<BaseUI>>& Stack(); // the lowest first
    Ptr<BaseUI> QuestionOnStage(); // other screens may lie above it: stars, a notice
    void CloseAll(); // also what is hidden

    // Where something stands on the canvas of the screens, or on another one.
    Vec2 GetTransformInUiPosition(const Node& node) const;
    static Vec2 TransformToCanvasLocalPosition(const Node& current, const Canvas& canvas);

    void RegisterEventMessage() override;
    void UnRegisterEventMessage() override;
    void WhenCreated() override { _instance = this; }

private:
    void OpenCommonUI(EventParams data);
    void DoOpenCourseUI(EventParams data);
    void CloseUI(EventParams data);
    void GameOver();

    Ptr<BaseUI> Top() { return Stack().empty() ? nullptr : _uiStack.back(); }
    void AddStage(Ptr<Node> original);
    Ptr<QuestionStage> StageFor(Ptr<BaseUI> screen) const;
    // With its record; a screen that cannot take it is gone, and the log says why.
    static bool Init(Ptr<BaseUI> screen, const std::function<void()>& init);
    void Push(Ptr<BaseUI> next);
    void Pop(Ptr<BaseUI> ui) { _uiStack.Remove(ui); }

    static Ptr<UIBaseManager> _instance;
    List<Ptr<BaseUI>> _uiStack, _hiddenList;
    List<Ptr<QuestionStage>> stages; // the special ones first: the last takes all simple screens
};

class UIManager : public UIBaseManager {
    HAS_FIELDS
};

namespace UIUtil {
inline const std::string& GetUINameByEventParams(const std::string& name) { return name; } // of a screen's asset
}

}
