/*
 * Sets up a bingo sheet and draws its rewards. Initialize has to run first: it creates the spaces
 * that LotterySpaceReward fills, and clears the flag that limits the draw to once per sheet.
 */
#include "core/define/Event.h"

#include "core/hooks/StageHooks.h"
#include "design/events/EventBingoData.h"
#include "engine/values/Random.h"

namespace Define::Event {

DESCRIBE(BingoSheet::SpaceData, FIELD(IsOpened), FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(BingoSheet, FIELD(SpaceList), FIELD(LotteryList), FIELD(BingoLineList), FIELD(IsLottery));

void BingoSheet::Initialize() {
    SpaceList.Clear();
    LotteryList.Clear();
    IsLottery = false;
    for (int i = 0; i < static_cast<int>(SpaceID::ID_MAX); ++i) {
        SpaceList.Add(static_cast<SpaceID>(i), New<SpaceData>());
        LotteryList.Add(static_cast<SpaceID>(i));
    }
    // Shuffles from the back. The upper bound must be exclusive: with nine entries i starts at 8,
    // and index 9 would be outside the list.
    for (int i = LotteryList.Count() - 1; i > 0; --i)
        std::swap(LotteryList[i], LotteryList[StageHooks::PuzzleRandom(0, i + 1)]);
    BingoLineList.Clear();
    for (int i = 0; i < static_cast<int>(BingoID::ID_MAX); ++i) BingoLineList.Add(static_cast<BingoID>(i), false);
}

int32_t BingoSheet::GetSpaceNum() const {
    int32_t closed = 0;
    for (const auto& [id, space] : SpaceList) closed += !space->IsOpened;
    return closed;
}

void BingoSheet::LotterySpaceReward(const EventBingoData& bingoData) {
    if (IsLottery) return;
    // Set before drawing, so a sheet counts as drawn even if there are no rewards.
    IsLottery = true;
    const auto& rewards = bingoData.SpaceRewardLotteryDataList;
    int32_t total = 0;
    for (const auto& reward : rewards) total += reward->Rate;
    for (const auto& [id, space] : SpaceList) {
        int32_t roll = Random::Range(0, total);
        // Subtracts rates in list order until the roll falls below 0. With rates 10, 30 and 60, a
        // roll of 35 becomes 25, then -5, and draws the second reward.
        const auto* drawn = rewards.Find([&](const auto& reward) { return (roll -= reward->Rate) < 0; });
        if (!drawn && !rewards.IsEmpty()) drawn = &rewards[0]; // if all rates are 0
        if (!drawn) continue;
        space->ItemID = (*drawn)->ItemID;
        space->ItemNum = (*drawn)->ItemNum;
    }
}

} // namespace Define::Event
