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

// Returns an item's kind, name, icon and other properties by its id. Unknown ids have no name and the icon for unknown
// items.
namespace ItemHelper {

using ItemType = ShopItemDatas::Item::ItemType;

// --- Kinds

// In some ranges the last id is an item, in others only an end mark. Use IsWithin for the former and IsBefore for the
// latter.
inline bool IsWithin(int32_t _itemid, Define::Item::Id first, Define::Item::Id last) {
    return _itemid >= static_cast<int32_t>(first) && _itemid <= static_cast<int32_t>(last);
}
inline bool IsBefore(int32_t _itemid, Define::Item::Id first, Define::Item::Id end) {
    return _itemid >= static_cast<int32_t>(first) && _itemid < static_cast<int32_t>(end);
}

bool IsInfinityHeart(int32_t _itemid);
bool IsInfinityItem(int32_t _itemid); // unlimited lives and boosters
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
// True for items of which a player can own only one.
bool IsUniqueItem(int32_t _itemid, ItemType aItemType = ItemType::Normal);
bool IsUniqueItemWithoutPartner(int32_t _itemid);

// --- Boosters

Define::Item::BoosterId ItemIdToBoosterId(Define::Item::Id _id); // only for boosters
Define::ShopItem::ID GetShopDataFromBoosterID(Define::Item::BoosterId boosterId);
Define::Item::ItemDispType ConvertBonusChanceType(Define::Item::BonusChanceType type);

// --- Items that are unlimited for a time. All durations are in minutes, and 0 for other items.

int32_t InfinityHeartSecond(int32_t _itemid);
int32_t InfinityHeartSecond(const List<Shared<ShopItemDatas::Item>>& _items);
bool HasInfinityHeart(const List<Shared<ShopItemDatas::Item>>& _items);
int32_t InfinityBoosterSecond(Define::Item::Id _itemid, int32_t _num); // also for lives
// Returns a duration such as "30m" or "12h", or an empty text for other items.
Text ConvertInfinityAbbreviationText(int32_t _itemid);
// Returns the duration of several units together, such as "1h30m", or "0m" for other items.
Text ConvertInfinityAbbreviationText(int32_t _itemid, int32_t _num);
Text ConvertInfinityHeartAbbreviationText(Define::Item::Id _itemid); // empty for boosters

// Returns the Unix time at which a free item expires that is granted now.
int64_t GetFreeItemDeadline(int32_t limitDays = Define::Item::FREE_BOOSTER_LIFETIME_DAYS);

// --- What the player has

// These return the number of different partners or icons that the player owns. Items without a row in the tables don't
// count, so the result is 0 before the tables are loaded.
int32_t PartnerCount();
int32_t PlayerIconCount();
// Counts all partners, even without a row in the table.
int32_t PartnerCount_NotUseMaster(const Data::User::Item& _item);
inline int32_t PhotoframeCount() { return 0; } // no photo frames are ever granted
struct Ribbon {
    int32_t Id = 0;
    int64_t Deadline = 0; // in Unix seconds
    friend bool operator==(Ribbon a, Ribbon b) = default;
};
Ribbon GetEnableRibbonData(); // the ribbon of the player's avatar; zeros for none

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
// Converts items that look the same to the player into one: paid jewels into free ones, paid boosters into free ones,
// and unlimited items into minutes.
ItemNum ConvertDispItemData(int32_t _itemid, int32_t _num);
// Returns the second item if the first is a partner or player icon that the player already owns, otherwise the first.
ItemNum CalRewardValues(int32_t itemid, int32_t itemnum, int32_t insteaditemid, int32_t insteaditemnum);

// --- Icons

// The name of a sprite in an atlas. If Atlas is empty, the sprite is an asset of its own.
struct IconKey {
    Text Atlas;
    Text Sprite;
    friend bool operator==(const IconKey& a, const IconKey& b) = default;
};
// If the type isn't Normal, the id is that of a companion or creature. _forlistdisplay only changes the icon of jewels.
IconKey GetIconSpriteKeyAndName(int32_t _itemid, bool _forlistdisplay = false, ItemType aItemType = ItemType::Normal);

// Returns the key of the atlas with the icons of clothes: the built-in one until everything is downloaded.
int32_t ClothesIconAtlasAddress();
void SetClothesIconAtlasAddress(int32_t key);
void SetDownloadedAtlasAddress();

// Returns an icon without loading anything. If the atlas isn't loaded, returns the icon for unknown items; if it lacks
// the icon, null.
Shared<Sprite> GetIconSprite(int32_t _itemid, bool _forlistdisplay = false);
// These load an icon and pass it to the callback. If it can't be loaded, the callback gets the icon for unknown items.
void GetIconSprite(int32_t _itemid, Callback<Shared<Sprite>> _finishcb, bool _forlistdisplay = false,
                   ItemType aItemType = ItemType::Normal);
void GetIconSprite(const IconKey& icon, Callback<Shared<Sprite>> _finishcb);
// Also tells the callback whether the atlas could be loaded. If that lacks the icon, the sprite is null.
void TryGetIconSprite(int32_t _itemid, Callback<bool, Shared<Sprite>> _finishcb, bool _forlistdisplay = false);
Shared<Sprite> GetUnknownIconSprite(); // null if the atlas of the head-up display isn't loaded
void ClearSpriteCache();

// Checks whether the assets of partners and player icons can be loaded.
void CheckRemoteABLoaded(int32_t _itemid, Callback<bool> _finishcb);
void CheckRemoteABLoaded(const List<int32_t>& _itemids, Callback<bool> _finishcb);

} // namespace ItemHelper
