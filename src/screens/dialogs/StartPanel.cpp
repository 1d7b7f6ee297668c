#include "screens/dialogs/StartPanel.h"

#include "launch/LessonData.h"
#include "resources/LangManager.h"

namespace QuillbayTemplate {

FIELDS(StartPanel, Component, PanelBg, StartBtn, StartBtnTextNode)

void StartPanel::InitUI(Ptr<BaseUI> baseUi)
{
    const bool isTeacher = LessonData::instance().ClassLiveMessage.CurClassInfo.user.IsTeacher();
    GetNode().SetShown(true);
    StartBtn->GetNode().SetShown(isTeacher);
    if (isTeacher) {
        StartBtnTextNode->SetText(label(LMap::START_BUTTON));
        StartBtnTextNode->Show();
    }
    StartBtn->click.Set(Bind(baseUi.Get(), &BaseUI::OnStartBtn));
}

}
