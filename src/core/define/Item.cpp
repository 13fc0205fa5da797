/*
 * Builds the tables between boosters and their items from the arithmetic of the item ids, so the
 * loops rely on the order of names in Id and BoosterId. The first table is computed from the ids,
 * and the second is the first one turned round, which fixes the order in which they are
 * initialized.
 */
#include "core/define/Item.h"

namespace Define::Item {

namespace {

// The boosters that can be unlimited, in the order of their item ids.
constexpr BoosterId s_EndlessBoosters[] = {
    BoosterId::BoosterMissile,    BoosterId::BoosterBomb, BoosterId::BoosterRainbow,   BoosterId::BoosterPointCrush,
    BoosterId::BoosterCrossCrush, BoosterId::BoosterSwap, BoosterId::BoosterBoomerang, BoosterId::BoosterMissilexBomb,
};
// Each duration has its own block of 100 ids, from 11001 to 11801, in the order 15, 30, 60, 120,
// 360, 720, 1440, 1, 5.
constexpr int s_Durations = 9;

Id Sum(Id first, int more) { return static_cast<Id>(static_cast<int>(first) + more); }

Dict<BoosterId, List<Id>> ItemsOfBoosters() {
    Dict<BoosterId, List<Id>> items;
    // Booster ids start at 1 and Booster_Max is 15, so i runs from 0 to 13. BoosterSwap is 9, so i
    // is 8 and its items are 10109, 10209 and 10009.
    for (int i = 0; i < static_cast<int>(BoosterId::Booster_Max) - 1; ++i)
        items.Add(static_cast<BoosterId>(i + 1), {Sum(Id::FreeLimitedBoosterMissile, i), Sum(Id::FreeBoosterMissile, i),
                                                  Sum(Id::PaidBoosterMissile, i)});
    // Runs second, because it appends to the lists made above. BoosterSwap has slot 5 and gets
    // 11006, 11106 and so on up to 11806.
    for (int slot = 0; slot < static_cast<int>(std::size(s_EndlessBoosters)); ++slot)
        for (int duration = 0; duration < s_Durations; ++duration)
            items[s_EndlessBoosters[slot]].Add(Sum(Id::BoosterMissileInfiniteLife_15, 100 * duration + slot));
    return items;
}

Dict<Id, BoosterId> BoostersOfItems() {
    Dict<Id, BoosterId> boosters;
    for (const auto& [booster, items] : BoosterIdToItemIdTbl)
        for (const Id item : items) boosters.Add(item, booster);
    return boosters;
}

} // namespace

[[gnu::init_priority(1000)]] const Dict<BoosterId, List<Id>> BoosterIdToItemIdTbl = ItemsOfBoosters();
// The higher number makes this run after BoosterIdToItemIdTbl, which it reads; with the order
// reversed it would read a table that is not yet constructed.
[[gnu::init_priority(1001)]] const Dict<Id, BoosterId> ItemIdToBoosterIdTbl = BoostersOfItems();
// The 15-minute id stands for all durations, so a search for 11101, the 30-minute missile, finds
// nothing here.
[[gnu::init_priority(1000)]] const List<Id> InfiniteItemIdTbl = {
    Id::infiniteLife_15,
    Id::BoosterMissileInfiniteLife_15,
    Id::BoosterBombInfiniteLife_15,
    Id::BoosterRainbowInfiniteLife_15,
    Id::BoosterPointCrushInfiniteLife_15,
    Id::BoosterCrossCrushInfiniteLife_15,
    Id::BoosterSwapInfiniteLife_15,
    Id::BoosterBoomerangInfiniteLife_15,
    Id::BoosterMissilexBombInfiniteLife_15,
};

} // namespace Define::Item
