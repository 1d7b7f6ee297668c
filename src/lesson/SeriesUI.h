#pragma once
#include "lesson/QuestionBaseUI.h"

namespace engine {
class Sprite;
}

namespace QuillbayTemplate {

class QSimpleBaseUI;
struct QuestionSeries;

// The base of the screens that hold an activity or a game: a background, and on it a page with the current question.
// One page serves all questions of an entry. When the next entry takes the same screen, its page slides in.
class SeriesUI : public QuestionBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> ShowPanelRectTransform; // how far pages slide; none: as far as the screen is wide

    using QuestionBaseUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> series) override;
    Task<> MoveOut(Ptr<QuestionBaseUI> next) override;
    void OnClose() override;
    Ptr<BaseUI> GetNowShowUI() override;
    std::string GetBgName() override;

    Task<> PlayStartAudio() override; // the page begins
    Task<> SetBg(std::string name, bool slides = false); // until the next question comes
    void WhenDisabled() override;

protected:
    virtual Ptr<Node> LoadPage(const std::string& name) = 0; // its template
    virtual Ptr<Sprite> LoadBackground(const std::string& name) = 0;

private:
    Ptr<QSimpleBaseUI> MakePage(const std::string& name);
    Task<> OwnAni(); // the next page takes the place of the current one
    float PageWidth() const;

    Ptr<QSimpleBaseUI> _currentUi, _nextUi; // the next one slides in
    Shared<QuillbayTemplate::DataBase> entry;
    std::string bgName;
};

}
