#pragma once
#include "engine/ui/LayoutGroup.h"

namespace QuillbayTemplate {

using namespace engine;

// Words of their own widths, one after the other, line by line. When there is no room for that, they get smaller.
class WordRows final : public LayoutGroup {
    HAS_FIELDS
public:
    Vec2 spacing { 20, 28 };
    bool evenly = false; // all lines are about equally long
    bool glides = false; // words that are there already take their time to make room
    List<Ptr<Node>> expected; // words for which there is room from the start

    void Place(Layout::Axis axis) override;
    size_t IndexAt(Vec2 point, const Node& word) const; // where a word that is held there belongs

protected:
    float ContentSize(Layout::Axis axis) const override;

private:
    struct Line {
        size_t end = 0; // of its words
        Vec2 size;
    };
    struct Arrangement {
        float scale = 1;
        Vec2 size;
        std::vector<Line> lines;
    };
    Arrangement Arrange(const std::vector<Ptr<Node>>& nodes, float height) const;
    Arrangement Break(const std::vector<Vec2>& sizes, float width) const;

    struct Word {
        Ptr<Node> node;
        Vec2 place;
    };
    std::vector<Word> words;
    float lineHeight = 0;
};

}
