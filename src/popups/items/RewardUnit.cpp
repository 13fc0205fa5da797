/*
 * Shows one item as an icon with a text, and opens its details at a tap. The Show overloads end in
 * the one that requests the icon, and Put displays what arrives.
 */
#include "popups/items/RewardUnit.h"

#include "design/items/ItemHelper.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/DeadlineItemDetailPopup.h"
#include "puzzle/results/WinEntries.h"

COMPONENT(RewardUnit, FIELD(Glow), FIELD(Icon), FIELD(Num), OPERATION(OnClick_Detail));

void RewardUnit::Show(int32_t itemId, int32_t num) { Show(itemId, "x" + ToText(num)); }

void RewardUnit::Show(int32_t itemId, const Text& text, ItemType type) {
    // Ids of other types become 0, which OnClick_Detail ignores.
    m_Id = type == ItemType::Normal ? itemId : 0;
    Num->SetText(text);
    Icon->SetEnabled(false);
    // The icon may arrive after the unit has moved on. If item A is turn 1 and item B turn 2, A's
    // late icon no longer matches m_Shown and is dropped.
    const auto show = [this, turn = ++m_Shown](const Shared<Sprite>& icon) {
        if (turn == m_Shown) Put(icon);
    };
    ItemHelper::GetIconSprite(itemId, {this, show}, false, type);
}

void RewardUnit::Show(const WinEntry& entry) {
    const bool isUnique = ItemHelper::IsUniqueItem(entry.ItemId, entry.Type);
    const Text number = ItemHelper::IsInfinityItem(entry.ItemId)
                            ? ItemHelper::ConvertInfinityAbbreviationText(entry.ItemId, entry.Num)
                            : Text(isUnique ? "" : "x" + ToText(entry.Num));
    Show(entry.ItemId, number, entry.Type);
}

void RewardUnit::ShowUnknown() {
    // Outdates any pending icon request, which could otherwise replace the unknown icon.
    ++m_Shown;
    Num->SetText("");
    Put(ItemHelper::GetUnknownIconSprite());
}

void RewardUnit::Highlight(bool isMain) {
    constexpr Color Gold{1, 0.8f, 0.25f, 1}, White{1, 1, 1, 1};
    const float size = isMain ? 1.25f : 1;
    Glow->SetColor(isMain ? Gold : White);
    Glow->GetTransform()->SetLocalScale({size, size, 1});
}

void RewardUnit::Put(const Shared<Sprite>& icon) {
    Icon->SetSprite(icon);
    Icon->SetEnabled(static_cast<bool>(icon));
}

void RewardUnit::OnClick_Detail() {
    if (m_Id > 0) DeadlineItemDetailPopup::Show(m_Id);
}
