#pragma once
#include "engine/ui/LayoutGroup.h"

namespace QuillbayTemplate {

using namespace engine;

// Holds cards of any number in as many rows as let them be largest, centred, the rows about equally long. All are as
// large as the largest one wants to be. Cards that have no room get smaller; on a screen that is higher than usual they
// are a little larger.
class Shelf final : public LayoutGroup {
    HAS_FIELDS
public:
    Vec2 spacing { 64, 48 };

    float HeightIn(Vec2 room) const; // of the rows, as they would stand there
    void Place(Layout::Axis axis) override;

protected:
    float ContentSize(Layout::Axis axis) const override;

private:
    struct Arrangement {
        size_t rows = 0;
        Vec2 size;
        float scale = 0;
    };
    static Vec2 CardSize(const std::vector<Ptr<Node>>& cards);
    Arrangement Arrange(const std::vector<Ptr<Node>>& cards, Vec2 room) const;
};

// A question above what it is answered with: the question is as high as it must be, the rest of the page is for the
// answers, and what is left over goes between and around them.
class QuestionPage final : public LayoutGroup {
    HAS_FIELDS
public:
    float spacing = 36; // at least

    void Place(Layout::Axis axis) override;

protected:
    float ContentSize(Layout::Axis axis) const override { return GetNode().Size().*axis; }
};

}
