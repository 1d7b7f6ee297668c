#pragma once
#include "questions/bullet/GameBulletData.h"
#include "questions/games/Deck.h"
#include "questions/games/GameSecondBaseUI.h"

namespace QuillbayTemplate {

class BulletCarrierItem;
class BulletItem;
class CountIn;
class GameBulletUILogic;
class GameResLoadPanel;
class HandGuideMgr;

// The points that rise from a hit, and are gone.
class ScoreTextNode final : public Component {
    HAS_FIELDS
public:
    void SetData(int addScore, Vec3 pos);
};

// Two words at a time hang in the air, as words or pictures. The pupil drags the same words into the launcher, which
// shoots them down, and goes on until the time is up.
class GameBulletUI final : public GameSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<BulletCarrierItem> Launcher, HitItem, Friend; // HitItem is seen where a carrier is hit
    List<Ptr<BulletCarrierItem>> CarrierList; // two ordinary ones, and the special one, which takes the other with it
    List<Ptr<Node>> PosArr; // where carriers hang; 0 and 4 are too near for two, and so are 2 and 3
    List<Ptr<BulletItem>> BulletItemList; // four words, in their places
    Ptr<Node> MidLayer; // in front: holds the word in the hand
    Ptr<Node> TargetPos; // what is dropped there is loaded
    Ptr<Node> Bullet, BulletShootPos; // it flies from there
    Ptr<Image> TimeBar;
    Ptr<Text> ComboText, ScoreText;
    Ptr<ScoreTextNode> ScoreTextUI; // the original of such points
    Ptr<CountIn> BulletGameStart;
    Ptr<GameResLoadPanel> Panel;
    Ptr<HandGuideMgr> guide;

    Task<> PlayStartAudio() override;
    void WhenDisabled() override;
    Ptr<BulletCarrierItem> CarrierOf(const std::string& word) const; // the last one that came with it

    // ---- For the bullets: one moves at a time

    bool Take(const std::string& word);
    void PutBack(const std::string& word); // beside the launcher
    Task<> DragOver(Ptr<BulletItem> item); // into it

protected:
    void Build() override;
    void RestartGame() override;

private:
    void ClearField();
    void ShowNumbers();
    Task<> StartOneRoundGame();
    Task<> EndRound();
    Task<> CarrierSpineMove(Ptr<BulletCarrierItem> carrier, Shared<OptionData> option);
    Ptr<Node> FreePlace();

    void SetCanDrag(bool can, const std::string& when);
    bool CurRoundIsEnd() const { return !OneRoundGameMonsterNum; }
    Shared<OptionData> DrawOption();
    std::string DrawWrongWord();

    Task<> Hit(Ptr<BulletCarrierItem> carrier);
    Task<> Miss(Ptr<BulletItem> item);
    Task<> ShootBullet(Ptr<BulletCarrierItem> carrier);
    Task<> Follow(Ptr<BulletCarrierItem> carrier, Ptr<BulletCarrierItem> special);
    Task<> CarrierBombo(Ptr<BulletCarrierItem> carrier);
    void AddPoints(Ptr<BulletCarrierItem> carrier);

    Task<> GameTime();
    void GameTimeOver();
    void OpenGuide();
    void ClearGuideTimer();
    Task<> Guide(CancelToken now);

    Shared<BulletData> curData;
    Ptr<GameBulletUILogic> curLogic;
    Deck<Shared<OptionData>> optionList;
    Deck<std::string> errorOptionList;
    List<Ptr<Node>> freePlaces; // in this round
    List<Ptr<BulletCarrierItem>> showItems; // in the air, as they came

    bool CanDrag = false;
    bool isOpenTimer = false, gameOver = false;
    bool isEasterEgg = false; // the special carrier comes next
    int OneRoundGameMonsterNum = 0; // carriers of the round that are not hit yet
    int poppingNum = 0; // that are just going
    int spineIndex = 0; // carriers so far
    int combosNum = 0, scoreNum = 0, rightNum = 0;
    CancelSource guiding;
};

}
