#include "screens/elements/Children.h"

#include "engine/ui/Layout.h"

namespace QuillbayTemplate {

List<Ptr<Node>> Utils::ShowChildren(Node& parent, const Node& original, int countNeed)
{
    List<Ptr<Node>> shown;
    for (int i = 0; i < countNeed; ++i) {
        Ptr<Node> child = size_t(i) < parent.Children().size() ? parent.Child(i) : nullptr;
        if (!child) {
            child = original.Clone(&parent);
            child->SetScale(1);
            child->SetLocalPosition({});
        }
        child->SetShown(true);
        shown.push_back(child);
    }
    for (size_t i = shown.size(); i < parent.Children().size(); ++i)
        parent.Child(i)->SetShown(false);
    return shown;
}

void Utils::ResizeContent(Ptr<Node> obj)
{
    if (obj)
        Layout::RebuildBelow(*obj);
}

}
