#pragma once
#include "questions/reading/ReadFollowLogic.h"
#include "questions/video/VideoPanel.h"

namespace QuillbayTemplate {

// One reading, whose score alone makes the stars.
class VideoReadFollowLogic : public ReadFollowLogic {
    HAS_FIELDS
public:
    void OpenUI(Shared<DataBase> question) override { OpenInVideo(_currentPrefabName, question); }
    int CalculateStarNum() override;
};

// The pupil reads aloud at a stop of the film. The recording begins by itself when there was time to read the text.
class NewVideoReadFollowUI : public VideoPanel {
    HAS_FIELDS
public:
    Ptr<Node> MicroIphoneNormal, MicroIphonePlay; // the microphone at rest, and while it records
    Ptr<Button> StopMicroIphoneBtn; // ends the recording early

    void WhenDisabled() override;

protected:
    void Build() override;

private:
    Task<> Read();
    void OnStop();
    void OpenMicroIphone(bool isOpen);

    Ptr<VideoReadFollowLogic> Logic;
};

}
