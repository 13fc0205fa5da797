/*
 * Holds back what is still flying, so that the header starts at the old number and rises as the
 * flights lower these amounts. The save itself already contains everything.
 */
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

// Calculates what the header shows while some of the player's new things are still flying to it.

namespace {

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

} // namespace

// With 120 jewels owned and 20 still flying, the header shows 100. Amounts from the shop are held
// back here, too.
int32_t UserDataManager::DisplayJewel() const { return Items().Jewel() - mGainJewelRemain - mGainJewelRemainInShop; }
int32_t UserDataManager::DisplayAcorn() const { return Items().Acorn() - mGainAcornRemain - mGainAcornRemainInShop; }
int32_t UserDataManager::DisplayHeart() const {
    return Items().LifeCount() - mGainHeartRemain - mGainHeartRemainInShop;
}
int32_t UserDataManager::DisplayStar() const { return Items().Star() - mGainStarRemain; }

void UserDataManager::SetNeedEffectInfiniteHeart(int32_t itemId) {
    const int64_t seconds = Items().GetInfinityLifeTime(itemId, 1);
    // Items that give no unlimited lives have a time of 0 and change nothing.
    // CheckAndAddEffectJewelHeart relies on this, as it passes on every item that is neither a
    // jewel nor a heart.
    if (seconds == 0) return;
    mGainInfiniteHeartRemain += static_cast<int32_t>(seconds);
    // Reads the state at the moment of the call, and a later call replaces it.
    mGainAddInfiniteHeart = Items().IsInfinityLifeEnable();
}

void UserDataManager::CheckAndAddEffectJewelHeart(int32_t itemId, int32_t itemNum, bool inShop) {
    using Item = Define::Item::Id;
    const Item item{itemId};
    if (item == Item::PaidJewel || item == Item::FreeJewel) AddNeedEffectJewels(itemNum, inShop);
    else if (item == Item::Life) AddNeedEffectHearts(itemNum, inShop);
    else SetNeedEffectInfiniteHeart(itemId);
}

bool UserDataManager::IsPuzzleItemOpen_PuzzleInItem(int32_t boosterId, int32_t /*stageId*/) {
    using Define::Item::BoosterId;
    const BoosterId booster{boosterId};
    return booster == BoosterId::BoosterPointCrush || booster == BoosterId::BoosterCrossCrush ||
           booster == BoosterId::BoosterSwap;
}
