/*
 * Classifies item ids by numeric range and derives booster kinds, durations and display forms from
 * them. The range tests are the base for the rest: MinutesOf uses them to choose how to find a
 * duration, and the duration totals, the texts and ConvertDispItemData build on MinutesOf. The
 * functions keep no state of their own.
 */
#include "design/items/ItemHelper.h"

#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "core/hooks/TextHooks.h"

namespace ItemHelper {

using Define::Item::BonusChanceType;
using Define::Item::BoosterId;
using Define::Item::Id;
using Define::Item::ItemDispType;

namespace {

// The durations of unlimited items. The boosters have a hundred ids for each duration, in this order.
struct Span {
    Id Life;
    int32_t Minutes;
};
// The order matters, because MinutesOf uses the position as an index for boosters. New durations
// can only go at the end, and only if the booster ids follow the same order.
constexpr Span Spans[] = {
    {Id::infiniteLife_15, 15},     {Id::infiniteLife_30, 30},   {Id::infiniteLife_60, 60},
    {Id::infiniteLife_120, 120},   {Id::infiniteLife_360, 360}, {Id::infiniteLife_720, 720},
    {Id::infiniteLife_1440, 1440}, {Id::infiniteLife_1, 1},     {Id::infiniteLife_5, 5},
};

int32_t MinutesOf(int32_t itemId) {
    if (IsInfinityHeart(itemId)) {
        for (const Span& span : Spans) {
            if (static_cast<int32_t>(span.Life) == itemId) return span.Minutes;
        }
    }
    // A booster id holds the duration in its hundreds and the kind in its last two digits: 11203
    // gives 112 - 110 = 2, so Spans[2], which is 60 minutes. The range test must come first, as
    // other ids would give an index outside the table.
    return IsInfinityItem(itemId) ? Spans[itemId / 100 - 110].Minutes : 0;
}

Text FormatUnits(const char* key, int32_t count) { return StringUtils::SafeFormat(TextHooks::GetWording(key), count); }
Text InMinutes(int32_t count) { return FormatUnits("COMMON_MINUTE_ABBREVIATION", count); }
Text InHours(int32_t count) { return FormatUnits("COMMON_HOUR_ABBREVIATION", count); }

} // namespace

bool IsInfinityHeart(int32_t _itemid) { return IsWithin(_itemid, Id::infiniteLife_15, Id::infiniteLife_5); }

bool IsInfinityItem(int32_t _itemid) {
    // Only the slots 1 to 8 of each hundred are boosters, so an id ending in 00 or 09 is rejected
    // even inside the range.
    const int32_t slot = _itemid % 100;
    return IsInfinityHeart(_itemid) ||
           (IsWithin(_itemid, Id::BoosterMissileInfiniteLife_15, Id::BoosterMissilexBombInfiniteLife_5) && slot >= 1 &&
            slot <= 8);
}

bool IsHonorRewardItem(int32_t _itemid) { return IsWithin(_itemid, Id::HonorReward, Id::HonorRewardMax); }
bool IsIslandMaterialItem(int32_t _itemid) { return IsWithin(_itemid, Id::IslandMaterial, Id::IslandMaterial_MAX); }
bool IsBoosterItem(int32_t _itemid) { return IsWithin(_itemid, Id::PaidBoosterMissile, Id::BoosterInfiniteLifeMax); }
bool IsPartner(int32_t _itemid) { return IsBefore(_itemid, Id::Partner, Id::Partner_Max); }
bool IsPlayerIcon(int32_t _itemid) { return IsBefore(_itemid, Id::PlayerIcon, Id::PlayerIcon_Max); }
bool IsLimitedItemIcon(int32_t _itemid) { return IsWithin(_itemid, Id::EventLimitedItem, Id::EventLimitedItem_Max); }
bool IsIslandSelectBuilding(int32_t _itemid) {
    return IsWithin(_itemid, Id::IslandSelectBuilding, Id::IslandSelectBuilding_Max);
}
bool IsMirelSelectBuilding(int32_t _itemid) {
    return IsWithin(_itemid, Id::MirelSelectBuilding, Id::MirelSelectBuilding_Max);
}
bool IsDressUpItem(int32_t _itemid) { return IsWithin(_itemid, Id::MyMewkinClothesFur, Id::MyMewkinClothesMax); }
bool IsMewkin(int32_t _itemid) { return IsWithin(_itemid, Id::ShopMewkin, Id::MewkinMax); }
bool IsEnvironmentBiology(int32_t _itemid) {
    return IsWithin(_itemid, Id::ShopEnvironmentBiology, Id::EnvironmentBiologyMax);
}

bool IsUniqueItem(int32_t _itemid, ItemType aItemType) {
    // With a type other than Normal the id is not an item id, so the ranges below don't apply to
    // it and the type alone decides.
    return aItemType != ItemType::Normal || IsUniqueItemWithoutPartner(_itemid) || IsPartner(_itemid) ||
           IsIslandSelectBuilding(_itemid) || IsMirelSelectBuilding(_itemid) || IsMewkin(_itemid) ||
           IsEnvironmentBiology(_itemid);
}

bool IsUniqueItemWithoutPartner(int32_t _itemid) {
    return IsPlayerIcon(_itemid) || IsDressUpItem(_itemid) || IsLimitedItemIcon(_itemid);
}

BoosterId ItemIdToBoosterId(Id _id) { return Define::Item::ItemIdToBoosterIdTbl[_id]; }

Define::ShopItem::ID GetShopDataFromBoosterID(BoosterId boosterId) {
    // The kinds listed here have the same number as their shop entry, so a cast is enough. A new
    // kind that has its own entry must be added, or it gets MissilexBomb.
    switch (boosterId) {
        case BoosterId::BoosterRainbow:
        case BoosterId::BoosterPointCrush:
        case BoosterId::BoosterCrossCrush:
        case BoosterId::BoosterSwap:
        case BoosterId::BoosterBoomerang: return static_cast<Define::ShopItem::ID>(boosterId);
        default: return Define::ShopItem::ID::MissilexBomb;
    }
}

ItemDispType ConvertBonusChanceType(BonusChanceType type) {
    switch (type) {
        case BonusChanceType::Mewkin: return ItemDispType::MewkinChance;
        case BonusChanceType::EnvironmentBiology: return ItemDispType::EnvironmentBiologyChance;
        case BonusChanceType::Bonus: return ItemDispType::BonusChance;
    }
    return ItemDispType::Normal;
}

// The test is needed because MinutesOf also knows the boosters, which must give 0 here.
int32_t InfinityHeartSecond(int32_t _itemid) { return IsInfinityHeart(_itemid) ? MinutesOf(_itemid) : 0; }

// Adds up the durations by id: lives of 30 and 60 minutes give 90. Null entries and other items
// add nothing.
int32_t InfinityHeartSecond(const List<Shared<ShopItemDatas::Item>>& _items) {
    int32_t minutes = 0;
    for (const auto& item : _items) {
        if (item) minutes += InfinityHeartSecond(item->itemid);
    }
    return minutes;
}

bool HasInfinityHeart(const List<Shared<ShopItemDatas::Item>>& _items) { return InfinityHeartSecond(_items) > 0; }

int32_t InfinityBoosterSecond(Id _itemid, int32_t _num) { return _num * MinutesOf(static_cast<int32_t>(_itemid)); }

Text ConvertInfinityAbbreviationText(int32_t _itemid) {
    // Without this test other items would get the text for zero minutes from the overload below.
    return IsInfinityItem(_itemid) ? ConvertInfinityAbbreviationText(_itemid, 1) : Text("");
}

Text ConvertInfinityAbbreviationText(int32_t _itemid, int32_t _num) {
    const int32_t minutes = _num * MinutesOf(_itemid);
    if (minutes <= 60) return InMinutes(minutes); // also for exactly one hour
    // Minutes are left out if the hours divide evenly: 90 gives 1 hour and 30 minutes, 120 just 2
    // hours. There is no unit above hours, so 1440 gives 24 hours.
    return minutes % 60 ? InHours(minutes / 60) + InMinutes(minutes % 60) : InHours(minutes / 60);
}

Text ConvertInfinityHeartAbbreviationText(Id _itemid) {
    const auto itemId = static_cast<int32_t>(_itemid);
    return IsInfinityHeart(itemId) ? ConvertInfinityAbbreviationText(itemId) : Text("");
}

int64_t GetFreeItemDeadline(int32_t limitDays) {
    constexpr int64_t Day = 86400;
    // A limit of 1 ends at the day change itself, and each further day adds 86400 seconds: a limit
    // of 7 adds 6 * 86400 = 518400.
    return DateTimeUtil::GetDayChangeTime(1) + (limitDays - 1) * Day;
}

ItemNum ConvertDispItemData(int32_t _itemid, int32_t _num) {
    const auto id = static_cast<Id>(_itemid);
    if (id == Id::PaidJewel) return {static_cast<int32_t>(Id::FreeJewel), _num};
    // The duration moves into the number: two lives of 30 minutes become 60 of the one-minute
    // item. This must come before the next test, since IsInfinityItem is also true for lives.
    if (IsInfinityHeart(_itemid)) return {static_cast<int32_t>(Id::infiniteLife_1), _num * MinutesOf(_itemid)};
    if (IsInfinityItem(_itemid)) {
        // Keeps the kind while the duration moves into the number: an id ending in 03 has slot 2
        // and becomes the third of the one-minute boosters.
        const int32_t slot = _itemid % 100 - 1;
        return {static_cast<int32_t>(Id::BoosterMissileInfiniteLife_1) + slot, _num * MinutesOf(_itemid)};
    }
    switch (id) {
        case Id::PaidBoosterMissile:
        case Id::PaidBoosterBomb:
        case Id::PaidBoosterRainbow:
        case Id::PaidBoosterPointCrush:
        case Id::PaidBoosterCrossCrush:
        case Id::PaidBoosterSwap:
        case Id::PaidBoosterBoomerang:
        case Id::PaidBoosterMissilexBomb: {
            // One offset serves all eight kinds only as long as the paid and the free boosters are
            // numbered in the same order.
            constexpr auto FromPaidToFree =
                static_cast<int32_t>(Id::FreeBoosterMissile) - static_cast<int32_t>(Id::PaidBoosterMissile);
            return {_itemid + FromPaidToFree, _num};
        }
        default: return {_itemid, _num};
    }
}

} // namespace ItemHelper
