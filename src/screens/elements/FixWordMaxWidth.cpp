#include "screens/elements/FixWordMaxWidth.h"

#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

FIELDS(FixWordMaxWidth, Component, MaxWidth, SetFontSize)

void FixWordMaxWidth::WhenEnabled()
{
    const Ptr<Text> text = Get<Text>();
    text->changed.Remove(Bind(this, &FixWordMaxWidth::Fit));
    text->changed.Add(Bind(this, &FixWordMaxWidth::Fit));
    Fit();
}

void FixWordMaxWidth::Fit()
{
    const Ptr<Text> text = Get<Text>();
    const bool isWide = text->PreferredWidth() >= MaxWidth;
    Get<SizeFitter>()->SetWidth(isWide ? engine::Fit::Unconstrained : engine::Fit::Preferred);
    if (isWide)
        GetNode().SetWidth(MaxWidth);
    if (SetFontSize) {
        text->SetBestFit(!isWide);
        text->SetFontSize(isWide ? text->MinSize() : text->MaxSize());
    }
}

}
