#pragma once
#include "lesson/QSimpleBaseUI.h"

namespace engine {
class Slider;
}

namespace QuillbayTemplate {

class Film;
class NewVideoLogic;
struct DataVideo;
struct OpenCourseEventParams;

// The base of the screens that show a film.
class NewVideoBaseUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Shared<DataVideo> FunConstant; // the film with its questions

    Seconds PauseAfter() const override { return 0s; }

protected:
    bool HoldsQuestions() const override { return true; }
};

// Plays a film, and holds it where a question is due. The question's panel is one of its own, on a card over the film;
// each has its whole time, however early the pupil answers.
class NewVideoUI : public NewVideoBaseUI {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::Film> Film;
    Ptr<engine::Slider> Slider; // the time that is left
    Ptr<Node> Content; // the card
    List<Ptr<QSimpleBaseUI>> QuestionTypeList; // its panels, found by the names of their nodes

    using NewVideoBaseUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> video) override;
    Task<> PlayStartAudio() override; // the film begins
    Task<> PlayWaitAnswer(int index);
    Ptr<BaseUI> GetNowShowUI() override;
    void RegisterEventMessage() override;

private:
    bool OpenQuestion(int index); // false, after one log line, when there is no panel for it
    void OpenQuestionUI(Shared<OpenCourseEventParams> question);
    Ptr<QSimpleBaseUI> GetQuestionPrefab(const std::string& prefabName);
    void CloseQuestion();
    void ShowStartOver() { ShowStartIsOver = true; }

    Ptr<NewVideoLogic> _logic;
    Ptr<QSimpleBaseUI> NowQuestionUICtrl;
    bool ShowStartIsOver = false; // the panel has shown its stars
};

}
