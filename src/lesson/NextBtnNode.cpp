#include "lesson/NextBtnNode.h"

#include "engine/ui/Button.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

FIELDS(NextBtnNode, Component, NextBtn)

void NextBtnNode::InitUI(Ptr<BaseUI> baseUi)
{
    NextBtn->GetNode().SetShown(true);
    NextBtn->interactable = false;
    NextBtn->click.Set(Bind(baseUi.Get(), &BaseUI::OnNextBtn));
}

void NextBtnNode::SetInteractable(bool enabled) { NextBtn->interactable = enabled; }

}
