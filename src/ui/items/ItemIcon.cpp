/*
 * Fills an item's picture and number: the image stays disabled until GetIconSprite hands over the
 * sprite, and the number is written from 2 upward, so 5 gives x5 and 1 gives an empty text.
 */
#include "ui/items/ItemIcon.h"

#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(ItemIcon, FIELD(Icon), FIELD(NumText));

void ItemIcon::SetData(int32_t id, int32_t val) {
    Icon->SetEnabled(false); // until the icon is loaded
    const auto show = [this](const Shared<Sprite>& sprite) {
        Icon->SetSprite(sprite);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(id, {this, show});
    NumText->SetText(val < 2 ? Text("") : "x" + ToText(val));
}
