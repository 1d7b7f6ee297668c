#pragma once
#include "engine/scene/Node.h"
#include "engine/storage/Resources.h"

namespace engine {

// What a bundle holds for a screen.
class Template final : public Asset {
    HAS_FIELDS
public:
    Own<Node> root; // outside any scene: clone it
};

// Screens and their parts, written as XML: PATH.xml is the template that code asks for as PATH.
//
//     <Node name="Head" anchors="top" position="0, -140" size="1200, 160">
//       <Node name="Sound" use="Common/SoundButton" Icon.sprite="Common/sound"/>
//       <Text text="…" size="112"/>
//     </Node>
//
// A Node element is a child, any other element is a component on its node. A reference is a path from the template's
// root, or from the node itself when it begins with "."; one that begins with "/" is another template; lists are
// separated by commas. click="OnStartBtn" names an operation that a class on the node, or on the nearest ancestor,
// lists with its fields. What cannot be read is one log line, and the rest loads; but a template of more than 10,000
// nodes or 100 levels is none.
//
// use="…" takes in another template, from the same folder or a more common one, since a folder is a package. Inside
// such a node, an element dresses what is there already: a component, which may become one of a derived class or be
// called by its base's, or a node, whose name may be a path.
//
//     <Node name="Bear" use="Common/Card"><Node name="Panel/Picture"><Image sprite="Course/bear"/></Node></Node>
class Templates {
public:
    // The original, outside any scene: clone it. Null when there is none, which is no error.
    static Ptr<Node> Load(std::string_view path);

    // From a text, for packages and tests; the file is for log lines.
    static Own<Node> Read(std::string_view xml, const std::string& file);
};

}
