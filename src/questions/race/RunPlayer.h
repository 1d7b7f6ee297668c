#pragma once
#include "data/GameData.h"
#include "questions/games/GameFigure.h"

namespace QuillbayTemplate {

// The runners of a race, by their numbers: as the settings describe them, else three that the player brings along.
enum class RunnerStands { AtChoice, OnTrack, OnPodium };
void InitRunner(GameFigure& runner, const List<Shared<TemplateResourcesData>>& described, int place, int id,
    RunnerStands where, Ptr<BaseUI> screen);

// One of them on the track. It runs on the spot while the track goes by, and moves only against the others.
class RunPlayer final : public GameFigure {
    HAS_FIELDS
public:
    int ID = 0, PosIndex = 0; // its number, and its steps forward

    std::string ShowText;
    Ptr<Sprite> frontImg;
    void MountBonePoint(MountType load); // it carries one of them

    float Place() const { return GetNode().LocalPosition().x; }
    Task<> RunTo(float x, float speed, CancelToken ct); // ends the way that it was on
    void PlayRun() { PlayIdleAni(); }
    void PlayRighr(); // a step forward
    void PlayFailure() { PlayErrorAni(); } // it stumbles, and the others get ahead
};

}
