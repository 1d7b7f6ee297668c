#include "questions/matching/PicSortUI.h"

#include "engine/ui/Image.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/PicSortLogic.h"
#include "questions/matching/Twins.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(PicSortDownItem, Component, Bg, ShowSortNum)
FIELDS(PicSortUI, DragUI)
ALSO_NAMED(PicSortUI, ClassInPicSortUI, EvaPicSortUI)

void PicSortDownItem::SetSortActive(bool active)
{
    Bg->SetSprite(KiteResManager::Instance()->LoadCommonSprite(
        GetNode().GetAbove<BaseUI>(), active ? "PicSortLeftBg" : "bgSelect", Bg));
    ShowSortNum->GetNode().SetShown(active);
}

void PicSortUI::Build()
{
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    Deal(Random(randomSeed).Shuffle(options));
    ShowPlaces(options.size());
    for (size_t i = 0; i < places.size(); ++i)
        places[i]->Get<PicSortDownItem>()->ShowSortNum->SetText(ToText(i + 1));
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
    ChangeParts(ItemList, item, place);
    if (!place || !SimpleLogic.As<PicSortLogic>()->Drop(item->OptionData, size_t(places.IndexOf(place)))) {
        SendHome(item, false);
        return;
    }
    Put(item, place);
    if (AllArePlaced()) {
        SimpleLogic->ReportData();
        Finish();
    }
}

}
