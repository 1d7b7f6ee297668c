#include "questions/games/WordIconItem.h"

#include "data/DataSimple.h"
#include "engine/graphics/Arrival.h"
#include "engine/graphics/CutOut.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(WordIconItem, Component, Word, Icon, mask)

void WordIconItem::SetImgAndText(Ptr<BaseUI> baseUi, const OptionData& data, bool isIcon)
{
    const Ptr<Sprite> picture = isIcon && !data.PicName.empty()
        ? KiteResManager::Instance()->LoadSprite(baseUi, data.PicName, Icon)
        : nullptr;
    if (picture)
        ShowIcon(picture);
    Icon->GetNode().SetShown(bool(picture));
    Word->GetNode().SetShown(!picture);
    Word->SetText(data.Option);
}

// As large as it fits.
Task<> WordIconItem::ShowIcon(Ptr<Sprite> picture)
{
    Icon->SetSprite(picture);
    if (!mask || !picture->texture)
        co_return;
    co_await PicturesArrive();
    if (Icon->GetSprite() != picture)
        co_return;
    const Vec2 room = Icon->GetNode().Size(), size = picture->Size();
    cut = CutOut(*picture, *mask, size * std::min(room.x / size.x, room.y / size.y));
    if (cut)
        Icon->SetSprite(cut);
}

void WordIconItem::HideItem()
{
    Icon->GetNode().SetShown(false);
    Word->GetNode().SetShown(false);
}

}
