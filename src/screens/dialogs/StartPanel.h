#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/elements/TextNode.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// Covers a question of a live class until the teacher starts it.
class StartPanel : public Component {
    HAS_FIELDS
public:
    Ptr<Image> PanelBg;
    Ptr<Button> StartBtn;
    Ptr<TextNode> StartBtnTextNode;

    void InitUI(Ptr<BaseUI> baseUi);
};

}
