#include "popups/items/RewardUnit.h"

#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "puzzle/results/WinEntries.h"

COMPONENT(RewardUnit, FIELD(Icon), FIELD(Num));

void RewardUnit::Show(int32_t itemId, int32_t num) { Show(itemId, "x" + ToText(num)); }

void RewardUnit::Show(int32_t itemId, const Text& text) {
    Num->SetText(text);
    ItemHelper::GetIconSprite(itemId, Taker());
}

void RewardUnit::Show(const WinEntry& entry) {
    const bool isUnique = ItemHelper::IsUniqueItem(entry.ItemId, entry.Type);
    Num->SetText(ItemHelper::IsInfinityItem(entry.ItemId)
                     ? ItemHelper::ConvertInfinityAbbreviationText(entry.ItemId, entry.Num)
                     : Text(isUnique ? "" : "x" + ToText(entry.Num)));
    ItemHelper::GetIconSprite(entry.ItemId, Taker(), false, entry.Type);
}

Callback<Shared<Sprite>> RewardUnit::Taker() {
    Icon->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& icon) {
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    return {this, show};
}
