#include "questions/matching/PicSortUI.h"

#include "questions/matching/DragItem.h"
#include "questions/matching/PicSortLogic.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(PicSortUI, DragUI)
ALSO_NAMED(PicSortUI, ClassInPicSortUI, EvaPicSortUI)

void PicSortUI::Build()
{
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    Deal(Random(randomSeed).Shuffle(options));
    ShowPlaces(options.size());
    for (size_t i = 0; i < places.size(); ++i)
        places[i]->GetBelow<Text>()->SetText(ToText(i + 1));
    for (const Ptr<DragItem>& item : ItemList)
        item->goal = places[options.IndexOf(item->OptionData)];
}

Vec2 PicSortUI::GuideEnd() const { return { 0, places[0]->WorldPosition().y }; }

Ptr<Node> PicSortUI::PlaceAt(const DragItem& item, Vec2) const
{
    for (const Ptr<Node>& place : places) {
        const Vec2 apart = place->ToLocal(item.GetNode().RootPosition()).XY();
        if (apart.Length() <= place->Width() / 2)
            return place;
    }
    return nullptr;
}

void PicSortUI::OnDrop(Ptr<DragItem> item, Ptr<Node> place)
{
    if (!place) {
        SendHome(item, false);
    } else if (SimpleLogic.As<PicSortLogic>()->Count(place == item->goal)) {
        Settle(item, place);
        if (ThisQIsOver)
            SimpleLogic->ReportData();
    } else {
        PlayErrorSound();
        SendHome(item, true);
    }
}

}
