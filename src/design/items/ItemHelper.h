#pragma once

#include "core/define/Item.h"
#include "core/define/ShopItem.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Callback.h"

namespace engine {
class Sprite;
}
namespace Data::User {
class Item;
}

// All that an item's id tells: its kind, its name, its icon. Ids of no kind have no name and the icon of the unknown.
namespace ItemHelper {

using ItemType = ShopItemDatas::Item::ItemType;

// --- Kinds

// The last id of a range belongs to some kinds, and only ends others.
inline bool IsWithin(int32_t _itemid, Define::Item::Id first, Define::Item::Id last) {
    return _itemid >= static_cast<int32_t>(first) && _itemid <= static_cast<int32_t>(last);
}
inline bool IsBefore(int32_t _itemid, Define::Item::Id first, Define::Item::Id end) {
    return _itemid >= static_cast<int32_t>(first) && _itemid < static_cast<int32_t>(end);
}

bool IsInfinityHeart(int32_t _itemid);
bool IsInfinityItem(int32_t _itemid); // lives and boosters without end
bool IsHonorRewardItem(int32_t _itemid);
bool IsIslandMaterialItem(int32_t _itemid);
bool IsBoosterItem(int32_t _itemid);
bool IsPartner(int32_t _itemid);
bool IsPlayerIcon(int32_t _itemid);
bool IsLimitedItemIcon(int32_t _itemid);
bool IsIslandSelectBuilding(int32_t _itemid);
bool IsMirelSelectBuilding(int32_t _itemid);
bool IsDressUpItem(int32_t _itemid);
inline bool IsMyMewkinClothes(int32_t _itemid) { return IsDressUpItem(_itemid); }
bool IsMewkin(int32_t _itemid);
bool IsEnvironmentBiology(int32_t _itemid);
// What a player can have only once.
bool IsUniqueItem(int32_t _itemid, ItemType aItemType = ItemType::Normal);
bool IsUniqueItemWithoutPartner(int32_t _itemid);

// --- Boosters

Define::Item::BoosterId ItemIdToBoosterId(Define::Item::Id _id); // only for boosters
Define::ShopItem::ID GetShopDataFromBoosterID(Define::Item::BoosterId boosterId);
Define::Item::ItemDispType ConvertBonusChanceType(Define::Item::BonusChanceType type);

// --- What is without end for a time. All spans are minutes, and 0 for other items.

int32_t InfinityHeartSecond(int32_t _itemid);
int32_t InfinityHeartSecond(const List<Shared<ShopItemDatas::Item>>& _items);
bool HasInfinityHeart(const List<Shared<ShopItemDatas::Item>>& _items);
int32_t InfinityBoosterSecond(Define::Item::Id _itemid, int32_t _num); // lives too
// "30m", "12h"; empty for other items.
Text ConvertInfinityAbbreviationText(int32_t _itemid);
// That of several units together, "1h30m"; "0m" for other items.
Text ConvertInfinityAbbreviationText(int32_t _itemid, int32_t _num);
Text ConvertInfinityHeartAbbreviationText(Define::Item::Id _itemid); // empty for boosters

// When a free item that is granted now ends, in Unix seconds.
int64_t GetFreeItemDeadline(int32_t limitDays = Define::Item::FREE_BOOSTER_LIFETIME_DAYS);

// --- What the player has

// How many different ones of those that the tables list; 0 before these are loaded.
int32_t PartnerCount();
int32_t PlayerIconCount();
int32_t PartnerCount_NotUseMaster(const Data::User::Item& _item); // of all, without a table
inline int32_t PhotoframeCount() { return 0; }                    // nothing grants any
struct Ribbon {
    int32_t Id = 0;
    int64_t Deadline = 0; // in Unix seconds
    friend bool operator==(Ribbon a, Ribbon b) = default;
};
Ribbon GetEnableRibbonData(); // of the player's avatar; zeros for none

// --- Texts in the player's language

Text GetName(int32_t _itemid);
Text GetBoosterName(Define::Item::BoosterId boosterId);
Text GetBoosterInfiniteName(Define::Item::Id itemId);
Text GetItemUseDescription(int32_t itemId);
Text GetBoosterUseDescription(Define::Item::BoosterId boosterId);
Text GetBoosterInfiniteUseDescription(Define::Item::Id itemId);

// --- What is shown for an item

struct ItemNum {
    int32_t Id = 0;
    int32_t Num = 0;
    friend bool operator==(ItemNum a, ItemNum b) = default;
};
// Items that players see as the same become one: both kinds of jewels, paid and free boosters, and all that is without
// end as so many minutes of it.
ItemNum ConvertDispItemData(int32_t _itemid, int32_t _num);
// The second item in place of a partner or player icon that the player has already.
ItemNum CalRewardValues(int32_t itemid, int32_t itemnum, int32_t insteaditemid, int32_t insteaditemnum);

// --- Icons

// The sprite in an atlas; without an atlas it is an asset of its own.
struct IconKey {
    Text Atlas;
    Text Sprite;
    friend bool operator==(const IconKey& a, const IconKey& b) = default;
};
// With another type than Normal the id is that of a companion or creature.
IconKey GetIconSpriteKeyAndName(int32_t _itemid, bool _forlistdisplay = false, ItemType aItemType = ItemType::Normal);

// The key of the atlas with the icons of clothes: the built-in one until all is downloaded.
int32_t ClothesIconAtlasAddress();
void SetClothesIconAtlasAddress(int32_t key);
void SetDownloadedAtlasAddress();

// Loads nothing: the icon of the unknown while the atlas is not there.
Shared<Sprite> GetIconSprite(int32_t _itemid, bool _forlistdisplay = false);
// Calls back once, with the icon of the unknown when there is no other.
void GetIconSprite(int32_t _itemid, Callback<Shared<Sprite>> _finishcb, bool _forlistdisplay = false,
                   ItemType aItemType = ItemType::Normal);
void GetIconSprite(const IconKey& icon, Callback<Shared<Sprite>> _finishcb);
// Tells too whether the atlas could be loaded.
void TryGetIconSprite(int32_t _itemid, Callback<bool, Shared<Sprite>> _finishcb, bool _forlistdisplay = false);
Shared<Sprite> GetUnknownIconSprite(); // none while the atlas of the head-up display is not there
void ClearSpriteCache();

// Whether all that partners and player icons show can be loaded.
void CheckRemoteABLoaded(int32_t _itemid, Callback<bool> _finishcb);
void CheckRemoteABLoaded(const List<int32_t>& _itemids, Callback<bool> _finishcb);

} // namespace ItemHelper
