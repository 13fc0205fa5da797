#include "popups/items/RewardUnit.h"

#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(RewardUnit, FIELD(Icon), FIELD(Num));

void RewardUnit::Show(int32_t itemId, int32_t num) {
    Num->SetText("x" + ToText(num));
    Icon->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& icon) {
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(itemId, {this, show});
}
