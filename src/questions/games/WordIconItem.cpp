#include "questions/games/WordIconItem.h"

#include "data/DataSimple.h"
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
void WordIconItem::ShowIcon(Ptr<Sprite> picture)
{
    const Vec2 room = Icon->GetNode().Size(), size = picture->Size();
    cut = mask && picture->texture ? CutOut(*picture, *mask, size * std::min(room.x / size.x, room.y / size.y))
                                   : nullptr;
    Icon->SetSprite(cut ? Ptr<Sprite>(cut) : picture);
}

void WordIconItem::HideItem()
{
    Icon->GetNode().SetShown(false);
    Word->GetNode().SetShown(false);
}

}
