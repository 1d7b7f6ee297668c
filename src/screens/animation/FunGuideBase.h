#pragma once
#include "data/TemplateResources.h"
#include "screens/animation/SpineAniPlayCtrl.h"
#include "screens/stack/ItemBase.h"

namespace QuillbayTemplate {

// The character that leads through a fun activity. The lesson describes how it looks, and what it plays at which moment
// of a question. A guide that is a picture plays nothing.
class FunGuideBase : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> MainBody; // what shows it
    Ptr<Node> CtrlPoint;
    Shared<TemplateResourcesData> ResData;
    Ptr<QuillbayTemplate::BaseUI> BaseUI; // its screen, whose end is the end of all plays
    Ptr<QuillbayTemplate::SpineAniPlayCtrl> SpineAniPlayCtrl;
    bool IsUseSpine = false;
    std::string PlayKey = "0"; // which list of a moment

    virtual void Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI);
    void SetPlayStartAniCall(Callback<void(Ptr<FunGuideBase>)> action) { playStartAniCall = std::move(action); }

    // Over when the last animation is, or loops. One that is interrupted never is.
    virtual Task<> PlayAniList(SpineAniList aniDatas);
    virtual Task<> PlayStartAni();
    virtual Task<> PlayIdleAni() { return PlayAniList(ResData->GetIdleAniListByKey(PlayKey)); }
    virtual Task<> PlayRightAni() { return PlayAniList(ResData->GetRightAniListByKey(PlayKey)); }
    virtual Task<> PlayErrorAni() { return PlayAniList(ResData->GetErrorAniListByKey(PlayKey)); }
    virtual Task<> PlayEndAni() { return PlayAniList(ResData->GetEndAniListByKey(PlayKey)); }
    virtual Task<> PlayOverAni() { return PlayAniList(ResData->GetOverAniListByKey(PlayKey)); }

private:
    Callback<void(Ptr<FunGuideBase>)> playStartAniCall;
};

}
