#pragma once
#include "data/DataBase.h"
#include "screens/stack/BaseUI.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

// The base of every screen that shows a question. A sound of the question ends the one before it, and whoever awaited
// that goes on; sounds of the interface play beside it.
class QuestionBaseUI : public UISceneFst {
    HAS_FIELDS
public:
    Shared<QuillbayTemplate::DataBase> DataBase;
    Ptr<Image> ImageBg; // when there is one, the screen slides as far as it is wide
    bool IsSetTargetFrame = false; // it asks for a frame rate of its own

    using UISceneFst::InitUI;
    virtual void InitUI(Shared<QuillbayTemplate::DataBase> dataBase);

    // A screen slides on stage, and off it to make room for the next one. The same screen again stays where it is.
    virtual Task<> MoveIn(Ptr<QuestionBaseUI> current);
    virtual Task<> MoveOut(Ptr<QuestionBaseUI> next);
    virtual std::string GetBgName() { return {}; } // of the background that it wants
    virtual Seconds PauseAfter() const { return 500ms; } // before the next question begins

    Task<> OnStart() override;
    virtual Task<> PlayStartAudio() { co_return; }
    virtual Task<> PlayEndAudio();
    virtual Task<> PlayAudio(std::string source) { return PlayQuestionSound(std::move(source)); }
    Task<> PlayQuestionSound(std::string source); // nothing on the screen shows it
    virtual Task<> PlayUISound(std::string source);
    virtual void StopSoundPlay();

    bool IsQuestion() const override { return true; }
    Shared<QuillbayTemplate::DataBase> ShownData() const override { return DataBase; }
    void RegisterEventMessage() override;

protected:
    static std::string Either(const std::string& first, const std::string& other)
    {
        return first.empty() ? other : first;
    }
    // Without one, its frame is hidden, which is the node around it.
    bool ShowCoursePicture(Ptr<Image> image, const std::string& name);

private:
    Task<> Slide(float from, float to); // in widths
    void MoveQuestion(EventParams data);
};

}
