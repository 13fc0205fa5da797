/*
 * Fills the item units of present rows and of the list of gained items: it chooses the badge and
 * the number text, then leaves the icon to RewardUnit.
 */
#include "popups/items/PresentBoxItemUnitController.h"

#include "core/define/Common.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"

COMPONENT(PresentBoxItemUnitController, BASE(RewardUnit), FIELD(mEquipIconParent), FIELD(mMewkinIconParent),
          FIELD(mBuildingIconParent));
COMPONENT(GetItemAllVerticalViewCell, FIELD(Controller));
COMPONENT(GetItemAllVerticalViewController, BASE(ViewBaseController));

static Text NumberOf(int32_t itemId, int32_t num) {
    // Infinity items are tested first, as their number gets a text of its own. Unique items,
    // friend presents and negative numbers get no text, while 0 still gives "x0".
    if (ItemHelper::IsInfinityItem(itemId)) return ItemHelper::ConvertInfinityAbbreviationText(itemId, num);
    const bool hasNone = ItemHelper::IsUniqueItem(itemId) || num < 0 ||
                         static_cast<Define::Item::Id>(itemId) == Define::Item::Id::FriendPresent;
    return hasNone ? Text("") : "x" + ToText(num);
}

void PresentBoxItemUnitController::SetItem(int32_t itemId, int32_t num, WinEntry::ItemType type, int32_t version) {
    const bool isKnown = version <= Define::Common::Ver;
    const auto mark = [isKnown](const Ref<SceneObject>& place, bool isMeant) {
        // Each badge is set on every call, to hidden as well as to shown, so a reused row doesn't
        // keep the badge of its previous item.
        if (place) place->SetActive(isKnown && isMeant);
    };
    const bool isItem = type == WinEntry::ItemType::Normal;
    mark(mEquipIconParent, isItem && ItemHelper::IsDressUpItem(itemId));
    mark(mMewkinIconParent, type == WinEntry::ItemType::Mewkin);
    mark(mBuildingIconParent,
         isItem && (ItemHelper::IsIslandSelectBuilding(itemId) || ItemHelper::IsMirelSelectBuilding(itemId)));
    if (isKnown) Show(itemId, NumberOf(itemId, num), type);
    else ShowUnknown();
}

void GetItemAllVerticalViewCell::UpdateItemData(const Shared<GetItemAllVerticalViewData>& row) {
    Controller->SetItem(row->Data.ItemId, row->Data.Num, row->Data.Type);
}
