#include "questions/fun/SingleWordGuideCtrl.h"

#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(SingleWordGuideCtrl, FunGuideBase)

Task<> SingleWordGuideCtrl::PlayMoveIn() { return PlayAniList(ResData->GetStartAniListByKey(PlayKey), 0); }
Task<> SingleWordGuideCtrl::PlaySuccessAni() { co_await Hop(MainBody)->End(BaseUI->Ct()); }

}
