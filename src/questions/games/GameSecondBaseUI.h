#pragma once
#include "data/GameData.h"
#include "lesson/QSimpleBaseUI.h"
#include "screens/Music.h"

namespace QuillbayTemplate {

class GameLogicBase;
class GameResLoadPanel;
struct OverPanel;

// The base of the games' screens. They are pages of a game container, or stand alone: Build() finds the same either
// way, also when the next game of the kind takes the screen that is there. PlayStartAudio() then begins the game.
class GameSecondBaseUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Shared<QuillbayTemplate::DataGameBase> DataGameBase; // the game
    Ptr<GameLogicBase> GameLogic;

    using QSimpleBaseUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> data) override;
    std::string GetBgName() override;
    void WhenDisabled() override;

protected:
    bool HoldsQuestions() const override { return true; } // when it stands alone

    template<class T>
    Shared<T> Settings() const // of the game; those of a new T when it has none of this kind
    {
        const Shared<T> own = DataGameBase->GameEventData.As<T>();
        return own ? own : Shared<T>(std::make_shared<T>());
    }

    void LoadPictures(); // of all questions, or the game would stop for them when they come
    // Some games load for a moment when they are opened; played again, they begin at once.
    Task<> Load(Ptr<GameResLoadPanel> panel);
    bool isPlayedAgain = false;

    void PlayMusic(const std::string& name) { music.Play(name); } // until the game is closed
    void StopMusic() { music.Stop(); }

    // The game's end: how it went, and whether to play again. Where the panel doesn't say what happens then,
    // RestartGame() or FinishGame() does.
    void OpenOverTip(Shared<OverPanel> panel);
    virtual std::string GameOverUIName() const; // the panel; as the record says
    virtual void RestartGame();
    void FinishGame(); // with all of its questions, and the lesson goes on; QuestionSuccess() leads to the next of them

private:
    Music music;
};

}
