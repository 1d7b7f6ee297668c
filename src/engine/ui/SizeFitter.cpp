#include "engine/ui/SizeFitter.h"

namespace engine {

FIELDS(SizeFitter, Component, width, height, most)

void SizeFitter::SetWidth(Fit fit)
{
    width = fit;
    Layout::Mark(GetNode());
}

void SizeFitter::FitWidth() { Layout::SetSize(GetNode(), Layout::X, Layout::WantedSize(GetNode(), Layout::X)); }
void SizeFitter::FitHeight() { Layout::SetSize(GetNode(), Layout::Y, Layout::WantedSize(GetNode(), Layout::Y)); }

}
