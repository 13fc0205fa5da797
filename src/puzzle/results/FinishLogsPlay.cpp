/*
 * Collects the details that describe a play and passes them on in three ways: as JSON text for the
 * finish record, as fields in the shared log of the play, and as entries in the player's own
 * saves. The functions for the prize and the end of the play only fill the shared log, so they
 * have to run before something reads it. The others send or store their data at once, and several
 * of them would count a play twice if they were called twice.
 */
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/text/Format.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/results/FinishLogs.h"
#include "puzzle/results/Gains.h"
#include "puzzle/stage/StageGoals.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

// The details of a play: its goals and prizes, and the player's own statistics.
namespace FinishLogs {
namespace {

constexpr int32_t Mode = 1; // mode of the stage; the only one that is left

// Returns 2 if there is no lesson for the goal. Otherwise the flag of the lesson becomes 1 if it
// is on and 0 if it is off.
int32_t Experience(Define::Puzzle::PO_CONDITION_KIND goal) {
    const auto lesson = TutorialUIManager::GetPuzzleConditionTutorialId(goal);
    if (lesson == TutorialUIManager::PuzzleId::NONE) return 2;
    return Data::UserData::Instance()->mPlayer->TutorialFlag.IsOn(lesson);
}

// Both endings of a play call this, so write only one of them per play. A second call would record
// the same items again.
void NoteUsedItems() {
    for (const auto& [item, count] : GetPuzzleLog().useItems)
        Data::UserData::Instance()->mActRecord->AddItemConsumeLog(static_cast<int32_t>(item), count);
}

} // namespace

Text GetActionLogConditionJson(const PuzzleGame& game) {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // Without stage data the result is still a valid, empty JSON list, and no goal is counted.
    if (!stage) return "[]";
    auto& plays = Data::UserData::Instance()->mActionLogSaves->mConditionKindPlayCntDict;
    std::string rows;
    // The condition index selects which goals of the stage are current, and only those are counted
    // and described.
    for (const auto& goal : stage->GetClearConditions(game.Counts->GetConditionIndex())) {
        const auto kind = static_cast<int32_t>(goal->ConditionKind);
        // Raises the count in the save and reports the new value, so the current play is included:
        // 4 earlier plays give 5.
        const int64_t count = ++plays.GetOrAdd(kind);
        // The comma goes in front of each row but the first, so none is left over at the end.
        rows += rows.empty() ? "{" : ",{";
        // The outer braces are added separately, because Format uses braces for its placeholders.
        rows += Format("\"requirement_type\":{0},\"initial\":{1},\"left\":{2},\"encounter\":{3},\"experience_tut\":{4}",
                       kind, game.Goals->Needed(goal->ConditionKind), game.Goals->Left(goal->ConditionKind), count,
                       Experience(goal->ConditionKind))
                    .Str();
        rows += '}';
    }
    return "[" + rows + "]";
}

void SetMewkinChancePuzzleLog() {
    using Define::Item::BonusChanceType;
    using Define::Stage::StageType;
    PuzzleLog& log = GetPuzzleLog();
    // Cleared before anything else, so that a stage without a prize doesn't keep the values of an
    // earlier one. An id of -1 means no prize.
    log.mewkinchance_itemid = log.environmentbiologychance_itemid = -1;
    log.bonuschance_itemids = log.bonuschance_values = List<int32_t>::Empty();
    const StageType type = GetStageContext().mStageType;
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Only these two types of stage offer a prize. A stage that MarkBossStage has already changed
    // to Boss gets none.
    const auto prize = type == StageType::Normal        ? items.NormalQuestLotteryItemData
                       : type == StageType::EndContents ? items.MasterQuestLotteryItemData
                                                        : nullptr;
    if (!prize) return;
    // At most one kind of prize is noted. The others keep their cleared values, and so do all of
    // them for a type without a case.
    switch (static_cast<BonusChanceType>(prize->ChanceType)) {
        case BonusChanceType::Mewkin: log.mewkinchance_itemid = prize->Id; break;
        case BonusChanceType::EnvironmentBiology: log.environmentbiologychance_itemid = prize->Id; break;
        case BonusChanceType::Bonus:
            // A bonus without an item leaves both lists empty. Otherwise they grow together, so
            // that an id and its number have the same position.
            if (prize->Id == -1) break;
            log.bonuschance_itemids.Add(prize->Id);
            log.bonuschance_values.Add(prize->Num);
    }
}

// The player has already received these materials when they were found. This only reports them.
void LogMaterials(Dict<int32_t, int32_t>& found) {
    // Empties the caller's list before the first report, while the loop goes through the old
    // content. A second call therefore reports nothing again.
    for (const auto& [item, count] : std::exchange(found, Dict<int32_t, int32_t>::Empty())) {
        // The number held already includes the find. With 12 held and 5 found, the report says 7
        // before and 12 after.
        const int32_t held = Data::UserData::Instance()->mItem->GetItemNum(item);
        ActionLog::Send_item_gets({.ItemId = item,
                                   .Num = count,
                                   .NumBefore = held - count,
                                   .NumAfter = held,
                                   .Source = Define::ActionLog::GET_SPOT::IslandMaterialGetByPuzzle,
                                   .GetId = DateTimeUtil::NowSeconds(),
                                   .SourceId1 = Gains::StageId(),
                                   .HasPlayId = true});
    }
}

// Reads the state at the moment of the call, so it has to run while the board still exists and
// before the log is sent.
void NoteEndOfPlay(const PuzzleGame& game) {
    PuzzleLog& log = GetPuzzleLog();
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const auto left = [&](Define::Item::Id item) {
        return items.GetInfinityBoosterRemineSec(static_cast<int32_t>(item));
    };
    // The remaining times are in seconds, for the endless lives and for the three endless
    // boosters.
    log.infinity_heart = items.GetInfinityLifeRemineSec();
    log.infinity_booster_rocketbomb = left(Define::Item::Id::BoosterMissilexBombInfiniteLife_15);
    log.infinity_booster_horn = left(Define::Item::Id::BoosterRainbowInfiniteLife_15);
    log.infinity_booster_boom = left(Define::Item::Id::BoosterBoomerangInfiniteLife_15);
    // Stores how many pieces can still be touched, not which ones.
    log.finish_touchable = game.Cells->GetPuzzleObjectsTouchable().Count();
}

void WriteLog_GameEnd_Win(bool isFirstClear, int32_t star, int32_t newStars) {
    Data::User::ActRecord& record = *Data::UserData::Instance()->mActRecord;
    // The stage is recorded with the stars of this play, the progress with newStars. The caller
    // has to work out both numbers.
    record.AddStagePlayLog(Gains::StageId(), Mode, true, star);
    record.AddProgressLog(true, isFirstClear, newStars);
    NoteUsedItems();
}

void WriteLog_GameEnd_Lose() {
    Data::User::ActRecord& record = *Data::UserData::Instance()->mActRecord;
    // A lost play is recorded for the stage too, with 0 stars, and doesn't count as a first clear.
    record.AddStagePlayLog(Gains::StageId(), Mode, false, 0);
    record.AddProgressLog(false, false, 0);
    // Items that were used are recorded even though the stage was lost.
    NoteUsedItems();
}

} // namespace FinishLogs
