#pragma once
#include "questions/fun/aloud/FunSecondReadFollowBase.h"

namespace QuillbayTemplate {

class FunGuideBase;

// The little ones wait for their mother. She comes and says something, and the pupil says it, too.
class FunReadFollowFindMother final : public FunSecondReadFollowBase {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;
    Task<> StartPlaySound(std::string audioName) override;
    void PlaySound() override { ReadOnceMore(); }
    Task<> PlayOverAni() override;

protected:
    void Build() override;

private:
    using Ani = Task<> (FunGuideBase::*)();
    void ShowMothers(Ani ani);
    void ShowAll(Ani ani);
    Task<> ReadOnceMore();
};

}
