#pragma once
#include "data/TemplateResources.h"
#include "screens/animation/SpineAniPlayCtrl.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class Text;
}

namespace QuillbayTemplate {

// A character, or any other thing of a scene, that looks as its record says and plays the record's animations, each
// list at its moment. One that is only a picture plays nothing, and everything is over at once.
class FunGuideBase : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> MainBody; // what shows it; none: its own node
    Ptr<Node> CtrlPoint; // where others put what it carries
    float front = 0; // which way its front is when it goes somewhere: 1 right, -1 left; 0: it never turns
    bool goesAsPicture = false; // a picture takes the ways of its lists, too
    bool catchesTaps = false; // false: taps reach what lies behind it

    Shared<TemplateResourcesData> ResData;
    Ptr<QuillbayTemplate::BaseUI> BaseUI; // its screen, whose end is the end of all plays
    Ptr<QuillbayTemplate::SpineAniPlayCtrl> SpineAniPlayCtrl;
    bool IsUseSpine = false;
    std::string PlayKey = "0"; // which list of a moment

    // Also for the next question: it stands as if new.
    virtual void Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI);
    void SetPlayStartAniCall(Callback<void(Ptr<FunGuideBase>)> action) { playStartAniCall = std::move(action); }
    bool CanBeSeen() const; // its picture, or its figure, is there

    // Over when the last animation is, or loops. One that is interrupted never is.
    virtual Task<> PlayAniList(SpineAniList aniDatas) { return PlayAniList(std::move(aniDatas), front); }
    Task<> PlayAniList(SpineAniList aniDatas, float front); // on ways that it takes in another manner
    virtual Task<> PlayStartAni();
    virtual Task<> PlayIdleAni() { return PlayAniList(ResData->GetIdleAniListByKey(PlayKey)); }
    virtual Task<> PlayRightAni() { return PlayAniList(ResData->GetRightAniListByKey(PlayKey)); }
    virtual Task<> PlayErrorAni() { return PlayAniList(ResData->GetErrorAniListByKey(PlayKey)); }
    virtual Task<> PlayEndAni() { return PlayAniList(ResData->GetEndAniListByKey(PlayKey)); }
    virtual Task<> PlayOverAni() { return PlayAniList(ResData->GetOverAniListByKey(PlayKey)); }
    // Afterwards it idles on, and nobody waits for that; unless it does something else already.
    Task<> ThenIdle(Task<> play);
    Task<> PlayMoveInAni() { return ThenIdle(PlayStartAni()); }
    // The same for a list whose last animation may go on for ever: that stays.
    Task<> React(SpineAniList aniDatas);

    // A text in the record's size and place. On a figure it rides on a bone from now on: there, or, to be kept on
    // screen, at the place that it has beside the bone now.
    void Carry(Ptr<Text> text, const std::string& bone = "GD", Keep keep = Keep::OnScreen);

    Ptr<Node> SeatOn(const std::string& bone); // what hangs there rides on the bone

protected:
    Task<> PlayOnWay(SpineAniList aniDatas, float front); // on which a picture goes, too

private:
    List<Vec3> home; // place, turn and scale in the template; a copy has the same
    Callback<void(Ptr<FunGuideBase>)> playStartAniCall;
    int lists = 0; // that it has begun to play
};

// One animation of a list, for those who play them one by one; nothing where there is none.
SpineAniList OneOf(const SpineAniList& list, int index);

}
