/*
 * Records which island materials the player has ever received, and derives from this what to
 * announce and what to hand out. The first receipt of a material sets its flag, announces clothes
 * that it can buy, queues its popup and rebuilds the material sets; further receipts only change
 * the count. The lottery for a material bag draws from those sets, so it depends on
 * UpdateListRequiredMaterialYet having run.
 */
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/items/ItemHelper.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

// Materials, with which the player buys clothes and buildings.
namespace Data::User {
namespace {

using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;
using GetShopType = MyMewkinClothesData::EnumGetShopType;

// Clothes from an event count only if they don't cost jewels, and clothes with a price below 1
// don't count as sold.
bool IsSoldFor(const Clothes& clothes, int32_t material) {
    if (clothes.currencytype != material || clothes.price < 1) return false;
    const auto shop = static_cast<GetShopType>(clothes.getshoptype);
    return shop == GetShopType::DRESS_SHOP || (shop == GetShopType::EVENT && !clothes.IsCostJewel());
}

// Returns whether the player can buy new clothes with this material.
bool BuysClothes(const Item& items, int32_t material) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    if (!table) return false;
    for (const auto& [id, clothes] : table->MyMewkinClothesDict)
        if (IsSoldFor(*clothes, material) && !items.HasDressUpItem(id)) return true;
    return false;
}

} // namespace

void Item::AddIslandMaterialItem(int32_t id, int32_t num, bool notice) {
    if (!ItemHelper::IsIslandMaterialItem(id)) return;
    // The test reads the flag, not the count, so a material that was used up isn't new again.
    const bool isNew = !HasIslandMaterialItem(id);
    AddToCount(id, num);
    if (!isNew) return;
    // Has to come before the sets are rebuilt, since UpdateListRequiredMaterialYet skips materials
    // without this flag.
    mIslandMaterialGetFlag.Put(id, true);
    if (BuysClothes(*this, id)) {
        NoticeNewClothes(id);
        OnGetIslandMaterial(id, notice);
    }
    // False puts the id on the list of popups still to be shown, until
    // SetShowNewIslandMaterialItem sets it to true.
    mIslandMaterialGetPopupFlag.TryAdd(id, false);
    UpdateListRequiredMaterialYet();
}

void Item::NoticeNewClothes(int32_t material) {
    const Shared<UserData> data = UserData::Instance();
    if (data->mDressUp->AddNoticeDressUpItemList(material, true)) {
        AddDressLineupNoticeRequest = true;
        AddDressLineupNotified = false; // the previous notice was about other clothes
    }
    data->SaveItemData();
    data->SaveDressUpData();
}

bool Item::HasIslandMaterialItem(int32_t id) const {
    return ItemHelper::IsIslandMaterialItem(id) && mIslandMaterialGetFlag.Get(id);
}

bool Item::IsShowNewIslandMaterialItem(int32_t id) const {
    return ItemHelper::IsIslandMaterialItem(id) && mIslandMaterialGetPopupFlag.Get(id);
}

void Item::SetShowNewIslandMaterialItem(int32_t id, bool isShow, bool isMaterial) {
    // With isMaterial false, the id is stored without checking its kind.
    if (!isMaterial || ItemHelper::IsIslandMaterialItem(id)) mIslandMaterialGetPopupFlag.Put(id, isShow);
}

List<int32_t> Item::GetNotShowNewIslandMaterialItemList() const {
    auto ids = List<int32_t>::Empty();
    for (const auto& [id, isShown] : mIslandMaterialGetPopupFlag)
        if (!isShown) ids.Add(id);
    return ids;
}

void Item::UpdateListRequiredMaterialYet() {
    RequiredMaterialHashSet = Set<int32_t>::Empty();
    if (const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData)
        for (const auto& [material, clothes] : table->RequiredMaterialForDressUpDict) {
            if (!HasIslandMaterialItem(material)) continue;
            EnableMaterialHashSet.Add(material);
            if (table->IsRequiredMaterialYet(material)) RequiredMaterialHashSet.Add(material);
        }
    if (const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData) {
        const Shared<Island::InfoPerIsland> island = UserData::Instance()->mIsland->GetInfoPerIslandSelected();
        for (const auto& [id, design] : table->data) {
            const int32_t material = design->costtype;
            const bool isHomeTicket = material == static_cast<int32_t>(Id::IslandMaterial_MyhomeTicket);
            // A building's material counts only once the building's section is cleared on the
            // selected island.
            const bool isRestored = island->ClearedSectionList.Contains(design->sectionid);
            if (isHomeTicket || !isRestored || !HasIslandMaterialItem(material)) continue;
            EnableMaterialHashSet.Add(material);
            if (table->IsRequiredMaterialYet(material)) RequiredMaterialHashSet.Add(material);
        }
    }
}

// Prefers materials that are still required. With 5 required and both 5 and 7 enabled, only 5 can
// be drawn; 7 gets a chance once the required set is empty. If both sets are empty, the result is
// IslandMaterial.
int32_t Item::GetItemIdSelectedByLotteryMaterialBag() const {
    for (const Set<int32_t>* ids : {&RequiredMaterialHashSet, &EnableMaterialHashSet})
        if (!ids->IsEmpty()) return ids->Values()[Random::Range(0, ids->Count())];
    return static_cast<int32_t>(Id::IslandMaterial);
}

} // namespace Data::User
