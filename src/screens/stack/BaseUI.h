#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Canvas.h"
#include "foundation/events/KiteEventManager.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

using namespace engine;

struct DataBase;

// The component at the root of every screen, and of what is controlled like one.
class BaseUI : public Component {
    HAS_FIELDS
public:
    Ptr<Canvas> CachedCanvas;
    bool IsPlaySound = true;
    std::string uiName; // the template under which it was opened, also the key of its resources
    std::string beforeUIName; // the screen that was on top when this one came
    bool canClick = false;
    bool CloseSetOrder = false; // drawn further behind while it leaves
    bool IsSetOrder = true; // has a drawing order of its own

    bool IsUiPause() const { return isUIPause; }

    virtual Task<> OnStart() { co_return; }
    virtual void InitUI(EventParams) { InitUI(); } // the stack opens it with a record
    virtual void InitUI(); // work that was started before ends, and Ct() is new
    virtual void PauseUI() { isUIPause = true; }
    virtual void ResumeUI() { isUIPause = false; }
    virtual void RegisterEventMessage() { } // when it is enabled; what Listen adds goes by itself
    virtual void UnRegisterEventMessage() { }
    virtual void DestroyHandler() { }
    virtual Task<> Close();
    virtual bool IsNeedStayInStack() const { return false; } // below the screen that follows it
    virtual void OnClose() { Cts.Cancel(); } // it is hidden, to be used again
    virtual Ptr<BaseUI> GetNowShowUI() { return nullptr; } // the inner screen of a container
    virtual std::string GetNowTargetName();
    virtual void SetNowTargetName(const std::string& targetName) { _curTargetName = targetName; }
    virtual void OnStartBtn() { }
    virtual void OnAnswerEnd() { }
    virtual void OnNextBtn(); // the question's sound is over

    // Question screens say so, and what they show.
    virtual bool IsQuestion() const { return false; }
    virtual Shared<QuillbayTemplate::DataBase> ShownData() const { return nullptr; }

    // An image in a picture that the lesson names. False, and as in the template, when it names none or that is
    // missing.
    bool Dress(Ptr<Image> image, const std::string& picture);

    // Everything that the screen starts runs under its token, so that it ends with the screen.
    virtual const CancelToken& Ct() const { return Cts.Token(); }
    auto Delay(Seconds time) const { return engine::Delay(time, Ct()); }
    template<class F>
    auto Until(F condition) const
    {
        return engine::Until(std::move(condition), Ct());
    }
    auto NextFrame() const { return engine::NextFrame(Ct()); }
    auto EndOfFrame() const { return engine::EndOfFrame(Ct()); }

    void WhenEnabled() override { RegisterEventMessage(); }
    void WhenDisabled() override { UnRegisterEventMessage(); }
    void WhenDestroyed() override;

protected:
    // On the layer of this name, above or below others, when it has a drawing order of its own.
    void SetLayer(SortingLayer layer);

    mutable CancelSource Cts;
    std::string _curTargetName;
    bool isUIPause = false;
};

// Screens that differ only in their layer.
#define LAYER(Name)                                                                                                    \
    class Name : public BaseUI {                                                                                       \
        HAS_FIELDS                                                                                                     \
    public:                                                                                                            \
        using BaseUI::InitUI;                                                                                          \
        void InitUI() override                                                                                         \
        {                                                                                                              \
            BaseUI::InitUI();                                                                                          \
            SetLayer(SortingLayer::Name);                                                                              \
        }                                                                                                              \
    };
LAYER(UISceneFst)
LAYER(UISceneSnd)
LAYER(UIWindowFst)
LAYER(UIWindowSnd)
LAYER(UITopLayer)
LAYER(UIMaxTopLayer)
#undef LAYER

}
