#include "questions/matching/DragPicTempLateUI.h"

#include "engine/ui/Image.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/Twins.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(DragPicLogic, SingleLogic)
FIELDS(DragPicTempLateUI, DragUI, SecondLayer)

void DragPicTempLateUI::Build()
{
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    const bool isFirstGiven = options.size() > 3;
    Deal(Random(randomSeed).Shuffle(List<Shared<OptionData>>(options.begin() + isFirstGiven, options.end())));
    SecondLayer->DestroyChildren();
    ShowPlaces(options.size());
    SecondLayer->SetShown(options.size() == 3);
    if (options.size() == 3)
        places[2]->SetParent(SecondLayer.Get());
    for (size_t i = 0; i < options.size(); ++i) {
        const Ptr<Image> shade = places[i]->GetBelow<Image>();
        shade->SetSprite(KiteResManager::Instance()->LoadCourseSprite(this, options[i]->PicName, shade));
    }
    if (isFirstGiven) {
        const Ptr<DragItem> given
            = ItemTransform->GetBelow<DragItem>()->GetNode().Clone(places[0].Get())->Get<DragItem>();
        given->Init(options[0], 0);
        given->SetLook(CardLook::Right);
        given->isPlaced = true;
    }
    for (const Ptr<DragItem>& item : ItemList)
        item->goal = places[options.IndexOf(item->OptionData)];
}

Vec3 DragPicTempLateUI::VectorParse(const std::string& vec)
{
    const std::vector<std::string> numbers = Split(vec, ",");
    Vec3 place;
    if (numbers.size() < 2 || !ParseValue(numbers[0], place.x) || !ParseValue(numbers[1], place.y))
        throw std::runtime_error(Format("\"{0}\" is no place", vec));
    return place;
}

void DragPicTempLateUI::OnMove(Ptr<DragItem> item)
{
    const auto IsNear = [&item](const Ptr<Node>& place) { // in world units
        return (place->WorldPosition() - item->GetNode().WorldPosition()).XY().Length() < 0.8f;
    };
    for (const Ptr<Node>& place : places) {
        if (IsNear(place))
            ChangeParts(ItemList, item, place);
    }
    if (!IsNear(item->goal))
        return;
    const auto landed = std::make_shared<OptionData>(*item->OptionData);
    landed->IsAnswer = true;
    SimpleLogic->CheckResult(landed);
    Settle(item, item->goal);
}

}
