#include "popups/items/RewardUnit.h"

#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(RewardUnit, FIELD(Icon), FIELD(Num));

void RewardUnit::Show(int32_t itemId, int32_t num) { Show(itemId, "x" + ToText(num)); }

void RewardUnit::Show(int32_t itemId, const Text& text) {
    Num->SetText(text);
    Icon->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& icon) {
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(itemId, {this, show});
}
