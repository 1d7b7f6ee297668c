/*
 * Fills the podium in the order of arrival, then lets the closing words and the ribbons play, and
 * returns once the ribbons are over and hidden.
 */
#include "questions/race/RunGameEndCtrl.h"

#include "engine/ui/Image.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/race/RunPlayer.h"

namespace QuillbayTemplate {

FIELDS(RunGameEndCtrl, Component, ItemPosList, PodiumPanel, pencaidai)

Task<> RunGameEndCtrl::Celebrate(Ptr<GameSecondBaseUI> screen, Shared<GameRunData> data, List<int> sortIndexList)
{
    const OverRunData& over = data->OverRunData;
    screen->Dress(PodiumPanel, over.PodiumImgName);
    // Ends with the shorter list. For 2, 0, 1 the first place gets runner 2, which plays
    // PlayRightAni; runners 0 and 1 play PlayErrorAni.
    for (size_t i = 0; i < ItemPosList.size() && i < sortIndexList.size(); ++i) {
        const int id = sortIndexList[i];
        InitRunner(*ItemPosList[i], over.ResourcesListData, id, id, RunnerStands::OnPodium, screen);
        if (i)
            ItemPosList[i]->PlayErrorAni();
        else
            ItemPosList[i]->PlayRightAni();
    }
    for (const Ptr<GameFigure>& side : pencaidai)
        side->GetNode().SetShown(false);
    // Not awaited, so the ribbons start one second later without waiting for the words to end.
    screen->PlayAudio(over.OverAudioName);
    co_await Delay(1s, screen->Ct());
    std::vector<Task<>> ribbons;
    for (const Ptr<GameFigure>& side : pencaidai) {
        side->GetNode().SetShown(true);
        side->Init(over.CaiDaiSpine, screen);
        ribbons.push_back(side->PlayStartAni());
    }
    co_await All(std::move(ribbons));
    for (const Ptr<GameFigure>& side : pencaidai)
        side->GetNode().SetShown(false);
}

}
