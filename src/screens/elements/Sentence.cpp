#include "screens/elements/Sentence.h"

#include "engine/ui/Image.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(Sentence, EvenText, place, margin, longest)
ALSO_NAMED(Sentence, EnSelectNullText)

void Sentence::Show(const std::vector<std::string>& parts, const List<std::string>& missing)
{
    SetText(engine::Join(parts, "")); // which decides on the font
    float widest = 0;
    for (const std::string& word : missing)
        widest = std::max(widest, WidthOf(word));
    const std::string room = Format("<space={0}>", std::min(widest / float(FontSize()) + 2 * margin, longest));
    starts.clear();
    std::string sentence;
    for (const std::string& part : parts) {
        if (&part != &parts.front()) {
            starts.push_back(Length(sentence));
            sentence += room;
        }
        sentence += part;
    }
    Utils::ShowChildren(GetNode(), *place, int(starts.size()));
    SetText(sentence);
}

List<Ptr<Node>> Sentence::Places() const
{
    const List<Own<Node>>& children = GetNode().Children();
    return { children.begin(), children.begin() + ptrdiff_t(starts.size()) };
}

void Sentence::ShowAllPoint()
{
    const Ptr<Node> points = GetNode().AddChild("Points");
    for (const Character& character : Characters()) {
        const Ptr<Node> point = points->AddChild("Point", { 10, 10 });
        point->SetLocalPosition(character.caret);
        point->Add<Image>()->plain = true;
    }
}

void Sentence::WhenEnabled()
{
    changed.Remove(Bind(this, &Sentence::PutPlaces));
    changed.Add(Bind(this, &Sentence::PutPlaces));
}

void Sentence::PutPlaces()
{
    const List<Character> characters = Characters();
    for (size_t i = 0; i < starts.size(); ++i) {
        const Character& room = characters[starts[i]];
        const Vec2 size { room.width, Lines()[0].height };
        Node& node = *GetNode().Child(i);
        node.SetSize(size);
        node.SetLocalPosition(room.caret + Vec2 { size.x, -size.y } / 2);
    }
}

}
