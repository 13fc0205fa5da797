/*
 * Decides whether an item would be a duplicate for the player and what replaces it. FindConversion
 * tests the kind and the ownership and reads a conversion id from the table of that kind;
 * GetConversionItemInfo turns this id into a row, and the other two functions turn the row into
 * items. The answer depends on what the player owns at the time of the call, so ask before adding
 * the item.
 */
#include "design/items/ItemConversion.h"

#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"

namespace ItemHelper {

namespace {

// Returns the table's row for an item, or null if the table isn't loaded or has no such row.
template <class Table, class Find>
int32_t ConversionOf(const Shared<Table>& table, Find find) {
    // A table that isn't loaded and a row that doesn't exist both end as -1, so the item then
    // counts as not convertible.
    const auto row = table ? find(*table) : nullptr;
    return row ? row->conversionitemid : -1;
}

// Returns the conversion id of an item, or less than 0 if the player doesn't own the item or it is never converted.
int32_t FindConversion(int32_t itemId) {
    const DesignTables& tables = GetTables();
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (IsMewkin(itemId)) {
        // The save data and the table use the companion's own number, so the start of the item
        // range is subtracted: ShopMewkin + 12 is companion 12. Creatures work the same way below.
        const int32_t id = itemId - static_cast<int32_t>(Define::Item::Id::ShopMewkin);
        if (!data->mMewkin->IsPossesionMewkin(id)) return -1;
        return ConversionOf(tables.MewkinMasterData,
                            [id](const MewkinData& table) { return table.GetMewkinInfoFromDictWithId(id); });
    }
    if (IsEnvironmentBiology(itemId)) {
        const int32_t id = itemId - static_cast<int32_t>(Define::Item::Id::ShopEnvironmentBiology);
        if (!data->EnvironmentBiology->IsPossesion(id)) return -1;
        return ConversionOf(tables.EnvironmentBiologyMasterData, [id](const EnvironmentBiologyData& table) {
            return table.GetEnvironmentBiologyInfoFromDictWithId(id);
        });
    }
    // Buildings and clothes are counted in the inventory under their full item id. This check must
    // follow the two kinds above, whose ownership is kept elsewhere.
    if (data->mItem->GetItemNum(itemId) < 1) return -1;
    if (IsMirelSelectBuilding(itemId)) {
        return ConversionOf(tables.IslandSelectBuildingMasterData, [itemId](const IslandSelectBuildingData& table) {
            return table.GetInfoFromMasterId(itemId);
        });
    }
    if (IsDressUpItem(itemId)) {
        return ConversionOf(tables.MyMewkinClothesMasterData, [itemId](const MyMewkinClothesData& table) {
            return table.GetMyMewkinClothesInfoFromClothesDict(itemId);
        });
    }
    return -1;
}

} // namespace

Shared<ConversionItemData::ConversionItemInfo> GetConversionItemInfo(int32_t itemId) {
    const Shared<ConversionItemData> conversions = GetTables().ConversionItemMasterData;
    const int32_t conversion = conversions ? FindConversion(itemId) : -1;
    return conversion >= 0 ? conversions->GetConversionItemInfoFromDictWithId(conversion) : nullptr;
}

Conversion GetConversionItem(int32_t itemId, int32_t itemNum) {
    // Takes only the first slot, with the number from the row, so itemNum has no effect on a
    // converted item.
    if (const auto info = GetConversionItemInfo(itemId)) return {true, {info->item1_id, info->item1_num}};
    return {false, {itemId, itemNum}};
}

List<ItemNum> GetConversionItems(int32_t itemId, int32_t itemNum) {
    constexpr int32_t Slots = 5;
    const auto others = GetConversionItemInfo(itemId);
    if (!others) return {{itemId, itemNum}};
    List<ItemNum> items;
    // GetItemData marks an empty slot with -1, so a row with the ids 501, 0 and 502 gives two
    // items, in that order.
    for (int32_t i = 0; i < Slots; ++i)
        if (const ItemNum item = others->GetItemData(i); item.Id >= 0) items.Add(item);
    return items;
}

} // namespace ItemHelper
