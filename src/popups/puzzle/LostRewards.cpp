/*
 * Collects what a player would lose by leaving the current stage, for the dialogs that warn of it
 * and for the analytics. Each helper looks at one source, such as the drawn prize, contest points
 * or event tokens, and returns an empty reward if it doesn't apply. FindLostRewards asks them in a
 * fixed order and keeps those with a positive number. The helpers read the global stage context,
 * the puzzle log, the saves and the schedules, so the results hold only for the stage being
 * played.
 */
#include "popups/puzzle/LostRewards.h"

#include "design/items/ItemHelper.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/FinishRecords.h"
#include "puzzle/stage/StageChance.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "session/StageContext.h"

namespace {

using Define::Item::BonusChanceType;
using Define::Item::Id;
using Define::Item::ItemDispType;
using Define::Stage::EventType;
using Define::Stage::StageType;
using FlagBit = Data::User::IEventSave::FlagBit;

constexpr int32_t Most = 5;

// Ids in a numbered range are a base plus a number, so Of(Id::ShopMewkin, 3) is the base plus 3.
int32_t Of(Id item, int32_t number = 0) { return static_cast<int32_t>(item) + number; }

LostReward Prize() {
    const StageContext& stage = GetStageContext();
    if (!stage.PuzzleMewkinChanceValidStage || stage.IsBeginnerEventStage()) return {};
    const StageChance::Prize& prize = StageChance::Current();
    // An id of 0 or less includes the -1 that ContinuePopup sets for a forfeited prize.
    if (!prize.IsLottery || prize.Id <= 0) return {};
    const auto type = static_cast<BonusChanceType>(prize.ChanceType);
    const ItemDispType why = ItemHelper::ConvertBonusChanceType(type);
    // The first two kinds store a number that must be moved into their shop range, and they count
    // as one piece. Other prizes already hold an item id and an amount.
    switch (type) {
        case BonusChanceType::Mewkin: return {Of(Id::ShopMewkin, prize.Id), 1, why};
        case BonusChanceType::EnvironmentBiology: return {Of(Id::ShopEnvironmentBiology, prize.Id), 1, why};
        default: return {prize.Id, prize.Num, why};
    }
}

// Returns the points for rankings that count special pieces, or for the eating contest.
LostReward ContestPoints() {
    const StageContext& stage = GetStageContext();
    const PuzzleLog& log = GetPuzzleLog();
    const bool countsPieces = (stage.GetSpRankingPuzzleStartResponse && stage.PuzzleSPRankingValidStage) ||
                              (stage.GetGrunbelRacePuzzleStartResponse && stage.PuzzleGrunbelRaceValidStage);
    // Special pieces take precedence over the eating contest. If none were used, the contest still
    // gets its turn.
    if (countsPieces && log.use_sp_piece > 0)
        return {Of(Id::MasterCup), log.use_sp_piece, ItemDispType::SPRankingPoint};
    const bool isContest = stage.GetEationgContestPuzzleStartResponse && stage.IsPuzzleEatingContestValidStage;
    return isContest ? LostReward{Of(Id::MasterCup), log.eatingContestCounter, ItemDispType::EatingContestPoint}
                     : LostReward();
}

LostReward Tokens(const PuzzleGame& game) {
    const StageContext& stage = GetStageContext();
    // Three collected tokens become 6 while the double chance is valid.
    const int32_t num = game.Score->mGetEventToken * (stage.Puzzle2RateChanceValidStage ? 2 : 1);
    const StageEvent* event = StageEvent::Current();
    if (!event) return {};
    // Bingo ignores the collected number: a stage is worth 1 token, or 3 with the triple chance.
    if (stage.mEventType == EventType::Bingo) return {Of(event->Token), stage.PuzzleBingo3RateChanceValidStage ? 3 : 1};
    return EventProgress::IsToken(Of(event->Token)) ? LostReward{Of(event->Token), num} : LostReward();
}

LostReward PowerUp() {
    const StageContext& stage = GetStageContext();
    // The level represents the boosters that it brings at the start of a stage.
    const int32_t level = stage.mPuzzlePowerUpValidStage ? stage.mPuzzlePowerUpLevel : 0;
    // Num carries the level, so level 2 isn't two items; ContinueLogs looks up the boosters by it.
    // Level 0 is dropped by FindLostRewards.
    return {Of(Id::FreeBoosterMissilexBomb), level, ItemDispType::PowerUpBonus};
}

LostReward EventPoints() {
    const StageContext& stage = GetStageContext();
    const bool isOfMap = stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents ||
                         stage.mStageType == StageType::Emergency;
    if (!isOfMap || !ScheduleManager::IsExist()) return {};
    const ScheduleManager& schedules = *ScheduleManager::Instance();
    const auto isRunning = [](const auto& save, const auto& design) {
        // An event counts from the time its start popup was seen until its end popup has been
        // seen. Missing saves or designs give false, which makes it safe to use the save behind
        // this check.
        return save && design && save->Has(FlagBit::WatchedStartPopup) && !save->Has(FlagBit::WatchedEndPopup);
    };
    const auto fashion = schedules.mCurrentSave_FashionFortune();
    if (stage.mEventType == EventType::FashionFortune &&
        isRunning(fashion, schedules.mCurrentSchedule_FashionFortuneData))
        return {Of(Id::FashionFortunePoint), fashion->FortunePointNum};
    const auto search = schedules.mCurrentSave_SearchEvent();
    // The event type of the stage decides, so points of another event that runs at the same time
    // aren't listed.
    if (stage.mEventType == EventType::SearchEvent && isRunning(search, schedules.mCurrentSchedule_SearchEventData))
        return {Of(Id::SearchEventFreePickaxe), search->PickaxeCountPlans};
    return {};
}

} // namespace

// The order is also the priority. There are six sources but room for five, so if all of them have
// something to lose, the master cups at the end are left out.
List<LostReward> FindLostRewards(const PuzzleGame& game, bool isLossCounted) {
    List<LostReward> lost;
    for (const LostReward& reward :
         {Prize(), ContestPoints(), Tokens(game), PowerUp(), EventPoints(),
          LostReward{Of(Id::MasterCup), FinishRecords::MasterCups(isLossCounted), ItemDispType::MasterRankingPoint}})
        if (reward.Num > 0 && lost.Count() < Most) lost.Add(reward);
    return lost;
}
