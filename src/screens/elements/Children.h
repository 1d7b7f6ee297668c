#pragma once
#include "engine/scene/Node.h"

// Rows and grids of like elements.
namespace QuillbayTemplate {

using namespace engine;

namespace Utils {

// The first children of a node, as many as needed: those that it has, then copies of the template. Others are hidden.
List<Ptr<Node>> ShowChildren(Node& parent, const Node& original, int countNeed);
template<class T>
List<Ptr<T>> AddChildrenInLayoutGroup(Ptr<Node> parent, Ptr<Node> original, int countNeed)
{
    List<Ptr<T>> items;
    for (const Ptr<Node>& child : ShowChildren(*parent, *original, countNeed))
        items.push_back(child->Get<T>());
    return items;
}

void ResizeContent(Ptr<Node> obj); // sizes that follow from the content are right at once

}

namespace UIUtil {
using Utils::AddChildrenInLayoutGroup;
}

}
