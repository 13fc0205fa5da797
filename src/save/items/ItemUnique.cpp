/*
 * Stores ownership as a count of 1 or 0 in the shared inventory. The Add methods check the kind of
 * the id and then call SetOwned, whose result tells whether the item is newly owned, so handlers
 * run for a real gain and not for a repeated gift. The Has methods repeat the check of the kind,
 * and the counting methods walk through the whole inventory.
 */
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/items/ItemHelper.h"
#include "save/items/Item.h"

// Items that the player can own only once.
namespace Data::User {
namespace {

// These ranges include their last id, although nothing gives it.
bool IsPartner(int32_t itemId) { return ItemHelper::IsWithin(itemId, Item::Id::Partner, Item::Id::Partner_Max); }
bool IsPlayerIcon(int32_t itemId) {
    return ItemHelper::IsWithin(itemId, Item::Id::PlayerIcon, Item::Id::PlayerIcon_Max);
}

template <class Test>
int32_t CountKeys(const Dict<int32_t, int32_t>& inventory, Test test) {
    int32_t count = 0;
    for (const auto& [id, num] : inventory) count += test(id);
    return count;
}

} // namespace

// The old count has to be read before it is overwritten. Returns false both for an item that was
// already owned and for one that is taken away.
bool Item::SetOwned(int32_t id, bool isOwned) {
    const bool wasOwned = GetItemInventry(id) > 0;
    PutItemInventry(id, isOwned);
    return isOwned && !wasOwned;
}

void Item::AddPartner(int32_t id) {
    if (IsPartner(id) && SetOwned(id, true)) OnGetPartner(id);
}
void Item::AddPlayerIcon(int32_t id) {
    if (IsPlayerIcon(id) && SetOwned(id, true)) OnGetPlayerIcon(id);
}
void Item::AddDressUpItem(int32_t id) {
    if (ItemHelper::IsDressUpItem(id)) SetOwned(id, true);
}
void Item::AddIslandSelectBuilding(int32_t id, int32_t num) {
    if (ItemHelper::IsIslandSelectBuilding(id) && SetOwned(id, num >= 0)) OnGetIslandSelectBuilding(id);
}
void Item::AddMirelSelectBuilding(int32_t id, int32_t num, bool notice) {
    // A negative num takes the building away: with -1, SetOwned stores 0 and returns false, so
    // neither a notice nor a handler follows.
    if (!ItemHelper::IsMirelSelectBuilding(id) || !SetOwned(id, num >= 0)) return;
    // The notice is registered first, so that it exists when OnGetMirelBuilding runs.
    NoticeMirelBuilding(id, notice);
    OnGetMirelBuilding(id, notice);
}

bool Item::HasPartner(int32_t id) const { return IsPartner(id) && GetItemInventry(id) > 0; }
bool Item::HasPlayerIcon(int32_t id) const { return IsPlayerIcon(id) && GetItemInventry(id) > 0; }
bool Item::HasDressUpItem(int32_t id) const { return ItemHelper::IsDressUpItem(id) && GetItemInventry(id) > 0; }
bool Item::HasIslandSelectBuilding(int32_t id) const {
    return ItemHelper::IsIslandSelectBuilding(id) && GetItemInventry(id) > 0;
}
bool Item::HasMirelSelectBuilding(int32_t id) const {
    return ItemHelper::IsMirelSelectBuilding(id) && GetItemInventry(id) > 0;
}

int32_t Item::GetHasDressUpItemNum() const {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    // Without the table, free clothes can't be told apart and are counted too.
    return CountKeys(mItemInventry,
                     [&](int32_t id) { return ItemHelper::IsDressUpItem(id) && !(table && table->IsFreeClothes(id)); });
}

int32_t Item::GetHasBuildingItemNum(bool ignoreFreeBuilding) const {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    return CountKeys(mItemInventry, [&](int32_t id) {
        if (!ItemHelper::IsIslandSelectBuilding(id)) return false;
        if (!ignoreFreeBuilding) return true;
        const auto info = table ? table->GetInfoFromMasterId(id) : nullptr;
        // A building without design data is left out like a free one, so without the table the
        // result is 0 here.
        return info && info->costtype > 0 && info->cost > 0;
    });
}

int32_t Item::GetHasMirelSelectBuildingItemNum() const {
    return CountKeys(mItemInventry, ItemHelper::IsMirelSelectBuilding);
}

int32_t Item::GetHonorItemNum() const {
    int32_t sum = 0;
    // Adds up the numbers instead of counting ids: two honor items with 2 and 3 give 5.
    for (const auto& [id, num] : mItemInventry)
        if (ItemHelper::IsHonorRewardItem(id) && num > 0) sum = Sum(sum, num);
    return sum;
}

} // namespace Data::User
