#pragma once
#include "screens/stack/QuestionStage.h"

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

    Ptr<BaseUI> GetNextUi(
        const std::string& nextUIName, Ptr<BaseUI> current = nullptr, Shared<DataBase> next = nullptr);
    bool IsSameUiPanel(Ptr<BaseUI> currentUi, Shared<DataBase> next) const;
    Ptr<BaseUI> FetchUIInStack(const std::string& uiName); // brings it to the top
    Ptr<BaseUI> FetchUIInHiddenList(const std::string& nextUIName);
    bool CheckUiIsHide(const std::string& uiName) const;
    void CloseUI(Ptr<BaseUI> ui); // hides it for another use
    void CloseAndDestory(Ptr<BaseUI> ui);
    void RefreshSortOrder();
    const List<Ptr<BaseUI>>& Stack() const { return _uiStack; } // the lowest first

    void RegisterEventMessage() override;
    void UnRegisterEventMessage() override;
    void WhenCreated() override { _instance = this; }

protected:
    // Hands the change over to the stage that takes this kind of screen.
    virtual void DoOpenCourseUI(Ptr<BaseUI> current, Ptr<BaseUI> next, Shared<OpenCourseEventParams> params);

private:
    void OpenCommonUI(EventParams data);
    void DoOpenCourseUI(EventParams data);
    void CloseUI(EventParams data);
    void GameOver();

    Ptr<BaseUI> Top() const { return _uiStack.empty() ? nullptr : _uiStack.back(); }
    void Push(Ptr<BaseUI> next);
    void Pop(Ptr<BaseUI> ui) { _uiStack.Remove(ui); }

    static Ptr<UIBaseManager> _instance;
    List<Ptr<BaseUI>> _uiStack, _hiddenList;
    List<Ptr<QuestionStage>> stages;
};

class UIManager : public UIBaseManager {
    HAS_FIELDS
};

}
