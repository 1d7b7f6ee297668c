#include "engine/scene/Templates.h"

#include "engine/core/Log.h"

#include <pugixml.hpp>

namespace engine {

// One file. Nodes and components come first; then the attributes, since references lead anywhere in the tree.
class TemplateReader final : public Resolver {
public:
    TemplateReader(std::string_view xml, std::string file) : xml(xml), file(std::move(file)) { }

    Own<Node> Read()
    {
        pugi::xml_document document;
        const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
        const pugi::xml_node top = document.document_element();
        if (!result || std::string_view(top.name()) != "Node") {
            Report(result ? 0 : result.offset, result ? "the first element must be a Node" : result.description());
            return nullptr;
        }
        try {
            root = MakeNode(top, 1);
        } catch (const std::length_error& problem) {
            Report(line, problem.what());
            return nullptr;
        }
        for (const auto& [element, object] : made)
            ReadAttributes(element, *object);
        return std::move(root);
    }

    Object* FindInside(std::string_view path, Accept accept) const override
    {
        Ptr<Node> node;
        if (path.starts_with('/'))
            node = Templates::Load(path.substr(1));
        else if (path.starts_with('.'))
            node = path.size() < 3 ? here : here->Find(path.substr(2));
        else
            node = path == root->Name() ? Ptr<Node>(root) : root->Find(path);
        if (!node)
            return nullptr;
        if (Object* fits = accept(node.Get()))
            return fits;
        for (const Own<Component>& component : node->Components()) {
            if (Object* fits = accept(component.Get()))
                return fits;
        }
        return nullptr;
    }

    Object* FindAsset(std::string_view path, const std::type_info& kind) const override
    {
        Object* asset = Resources::Load(kind, path).Get();
        if (!asset && !Resources::Has(kind, path)) // a broken one has said so itself
            Report(line, Format("\"{0}\" does not exist", path));
        return asset;
    }

    bool FindOperation(std::string_view name, const std::type_info& signature, void* callback) const override
    {
        for (Ptr<Node> node = here; node; node = node->Parent()) {
            for (const Own<Component>& component : node->Components()) {
                const Operation* operation = component->GetFields().FindOperation(name);
                if (!operation || *operation->signature != signature)
                    continue;
                operation->bind(*component, callback);
                return true;
            }
        }
        return false;
    }

private:
    static size_t CountNodes(const Node& node)
    {
        size_t count = 1;
        for (const Own<Node>& child : node.Children())
            count += CountNodes(*child);
        return count;
    }

    // Templates that use each other twice, ten deep, are a thousand.
    void Add(size_t nodes)
    {
        count += nodes;
        if (count > most)
            throw std::length_error(Format("more than {0} nodes", most));
    }

    Own<Node> MakeNode(const pugi::xml_node& element, int level)
    {
        line = element.offset_debug();
        Own<Node> node;
        if (const pugi::xml_attribute use = element.attribute("use")) {
            if (const Ptr<Node> other = Templates::Load(use.value())) {
                Add(CountNodes(*other));
                node = other->Copy();
            } else {
                Report(line, std::string("no template \"") + use.value() + "\"");
            }
        }
        if (!node) {
            Add(1);
            node = Make<Node>();
        }
        if (const pugi::xml_attribute name
            = element.attribute("name")) // references need it before the other attributes
            node->SetName(name.value());
        Dress(element, *node, bool(element.attribute("use")), level);
        return node;
    }

    // What a used template has already is named, not made.
    void Dress(const pugi::xml_node& element, Node& node, bool isUsed, int level)
    {
        if (level > deepest)
            throw std::length_error(Format("more than {0} levels", deepest));
        made.emplace_back(element, &node);
        std::vector<Own<Node>> added; // they come last, so that no path leads to them
        for (const pugi::xml_node& child : element.children()) {
            if (child.type() != pugi::node_element)
                continue;
            if (std::string_view(child.name()) != "Node") {
                MakeComponent(child, node, isUsed);
                continue;
            }
            const std::string_view name = child.attribute("name").value();
            const Ptr<Node> inner = isUsed && !child.attribute("use") ? node.Find(name) : nullptr;
            if (inner)
                Dress(child, *inner, true, level + 1);
            else if (isUsed && name.find('/') != name.npos)
                Report(child.offset_debug(), Format("no node \"{0}\" to dress", name));
            else
                added.push_back(MakeNode(child, level + 1));
        }
        for (Own<Node>& child : added)
            node.Adopt(std::move(child));
    }

    void MakeComponent(const pugi::xml_node& element, Node& node, bool isUsed)
    {
        const Class* kind = Class::Find(element.name());
        if (!kind || !kind->create || !kind->IsA(Component::ThisClass()))
            return Report(element.offset_debug(), std::string("no component class \"") + element.name() + "\"");
        // One that the used template has is only dressed anew, also as a more special kind, or by the name of its base.
        for (Own<Component>& component : node.components) {
            if (!isUsed || !kind->IsA(component->GetClass()))
                continue;
            const bool isSame = &component->GetClass() == kind;
            return void(made.emplace_back(element, isSame ? component.Get() : node.Specialise(component, *kind)));
        }
        for (const Own<Component>& component : node.components) {
            if (isUsed && component->GetClass().IsA(*kind))
                return void(made.emplace_back(element, component.Get()));
        }
        made.emplace_back(element, node.Add(*kind).Get());
    }

    void ReadAttributes(const pugi::xml_node& element, Object& object)
    {
        Node* node = dynamic_cast<Node*>(&object);
        line = element.offset_debug();
        here = node ? node : &static_cast<Component&>(object).GetNode();
        for (const pugi::xml_attribute& attribute : element.attributes()) {
            const std::string_view name = attribute.name();
            if (name == "use" || (node && name == "name"))
                continue;
            if (const std::string problem = Fill(object, node, name, attribute.value()); !problem.empty())
                Report(line, problem);
        }
    }

    std::string Fill(Object& object, Node* node, std::string_view name, std::string_view value) const
    {
        // "Label.text" is a field of what lies inside the node.
        if (const size_t dot = name.rfind('.'); node && dot != name.npos) {
            Ptr<Node> inner = node;
            for (const std::string& part : Split(name.substr(0, dot), "."))
                inner = inner ? inner->FindBelow(part) : nullptr;
            if (!inner)
                return Format("no node \"{0}\"", name.substr(0, dot));
            return Fill(*inner, inner.Get(), name.substr(dot + 1), value);
        }
        if (const Field* field = object.GetFields().Find(name)) {
            if (!field->type->Parse(field->In(object), value, this))
                return Format("{0}=\"{1}\" cannot be used", name, value);
            return {};
        }
        // What is no field of the node is one of its components'.
        if (node) {
            for (const Own<Component>& component : node->Components()) {
                if (component->GetFields().Find(name))
                    return Fill(*component, nullptr, name, value);
            }
        }
        return Format("{0} has no field \"{1}\"", object.GetClass().Name(), name);
    }

    void Report(ptrdiff_t offset, std::string_view problem) const
    {
        const size_t number
            = 1 + std::count(xml.begin(), xml.begin() + std::clamp<ptrdiff_t>(offset, 0, xml.size()), '\n');
        Log::Error(Format("{0}:{1}: {2}", file, number, problem));
    }

    static constexpr size_t most = 10000;
    static constexpr int deepest = 100;

    std::string_view xml;
    std::string file;
    size_t count = 0; // of nodes, with those of the templates in use
    Own<Node> root;
    Ptr<Node> here; // the node whose attributes are being read
    ptrdiff_t line = 0; // where that node stands in the text
    std::vector<std::pair<pugi::xml_node, Object*>> made;
};

Own<Node> Templates::Read(std::string_view xml, const std::string& file) { return TemplateReader(xml, file).Read(); }

Ptr<Node> Templates::Load(std::string_view path)
{
    const Ptr<Template> found = Resources::Load<Template>(path);
    return found ? Ptr<Node>(found->root) : nullptr;
}

FIELDS(Template, Asset)

static Own<Asset> ReadTemplate(const Bytes& file, const std::string& path)
{
    Own<Template> made = Make<Template>();
    made->root = Templates::Read(AsText(file), path);
    return made->root ? std::move(made) : nullptr;
}
static const AssetKind templates(typeid(Template), { ".xml" }, &ReadTemplate);

}
