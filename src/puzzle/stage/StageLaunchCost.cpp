/*
 * Charges the player for the chosen stage and counts the play, or undoes this if the stage can't
 * start. Pay takes a ticket or a heart, then the power-up level and the boosters, and notes in the
 * context's Paid what was taken. GiveBack reads Paid and the stored power-up values to return the
 * same things. Both work on the save data in memory and write it once at the end. The counts are
 * kept apart for events, the master quest and the city, and the questions about price, level and
 * earlier tries read the same context and save.
 */
#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/Schedule.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "events/MissionManager.h"
#include "events/RunningEvents.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"
#include "shop/adverts/VideoAdsManager.h"

// Takes the price of a stage, and counts its plays.
namespace StageLaunch {
namespace {

using Define::ActionLog::USE_SPOT;
using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;
using Penalty = EventPowerUpData::PenaltyType;

Data::UserData& Save() { return *Data::UserData::Instance(); }
// Gives 0 if no stage is chosen.
int32_t StageId() { return GetStageContext().mStage ? GetStageContext().mStage->stageid : 0; }

// The count must be read before the item is taken, because the count afterwards is calculated as
// one less: 5 is logged as 5 and 4.
void NoteUse(int32_t item, int32_t before, USE_SPOT spot, int32_t source) {
    ActionLog::Send_item_uses({.item_id = item,
                               .use_num = 1,
                               .num_before = before,
                               .num_after = before - 1,
                               .source = spot,
                               .source_id1 = source,
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ActionLogManager::Instance()->playid},
                              false);
}

void SpendTicket() {
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    // Logged before the ticket is taken, so that Ticket() still gives the old count. The quest id
    // is -1 if the table isn't loaded.
    NoteUse(static_cast<int32_t>(Id::Ticket), Save().mItem->Ticket(), USE_SPOT::SubQuest,
            quests ? quests->GetActionLogQuestIdFromStageId(StageId()) : -1);
    Save().mItem->AddTicket(-1);
    GetStageContext().Paid.Tickets = 1;
}

void SpendHeart(const Start& start) {
    StageContext& stage = GetStageContext();
    Data::User::Item& items = *Save().mItem;
    // The heart from the advert is added first, so that the normal payment can take it: 0 hearts
    // become 1, and then 0 again.
    if (start.HasHeartChance) items.AddLifeCount(1);
    // Paid.Hearts stays 0 on this path, so GiveBack returns no heart that was never taken.
    if (start.IsInfinityLife || stage.IsNoUseHeartStage) return;
    NoteUse(static_cast<int32_t>(Id::Life), items.LifeCount(), USE_SPOT::PreparePlayStage, StageId());
    items.SubLifeCount(1);
    stage.Paid.Hearts = 1;
    items.IsConsumeLifePlayingPuzzle = true;
    // Prepares an advert for a free heart, which the player is offered when none is left.
    const Ref<VideoAdsManager> adverts = VideoAdsManager::Instance();
    // Asked after the heart is taken, so paying with the last one triggers it. A player who has
    // just used an advert doesn't get another one prepared.
    if (!start.HasHeartChance && items.LifeCount() < 1)
        StartTask(adverts, adverts->Request(Define::Ad::UseType::FreeHeart));
}

// Reduces the power-up level until the stage is won. This happens at the start, so that closing the app counts as a
// loss.
void RiskPowerUp() {
    StageContext& stage = GetStageContext();
    // Asked before the save is changed below. Level 0 is valid; only -1 means that the power-up
    // doesn't apply.
    stage.mPuzzlePowerUpValidStage = PowerUpLevel() >= 0;
    if (!stage.mPuzzlePowerUpValidStage) return;
    const auto save = ScheduleManager::Instance()->mCurrentSave_PowerUp();
    // The context keeps the level and wins from before the penalty. The stage is played with that
    // level, and GiveBack restores both values from here.
    stage.mPuzzlePowerUpLevel = save->mLevel;
    stage.mPuzzlePowerUpWinCount = save->mWinCount;
    stage.mPuzzlePowerUpLevelUp = false;
    // From level 3, Reset leads to 0 and Down to 2. Down stops at 0. Other kinds return early and
    // keep the wins as well as the level.
    switch (static_cast<Penalty>(ScheduleManager::Instance()->mCurrentSchedule_PowerUpData->penaltyType)) {
        case Penalty::Reset: save->mLevel = 0; break;
        case Penalty::Down: save->mLevel = std::max(0, save->mLevel - 1); break;
        default: return;
    }
    save->mWinCount = 0;
}

// Takes the chosen boosters from the player's items. Afterwards the list contains the items from which they were taken.
void SpendBoosters(bool areLent) {
    StageContext::Boosters& chosen = GetStageContext().mUsePuzzlePreBoosters;
    Data::User::Item& items = *Save().mItem;
    // The result is collected in a second list, because the loop is still walking through the
    // chosen one.
    StageContext::Boosters used = StageContext::Boosters::Empty();
    for (const auto& [booster, provisional] : chosen) {
        // A lent booster keeps this id and costs nothing, as the empty branch below shows.
        int32_t item = items.GetBoosterItemId(booster);
        if (areLent) {
        } else if (items.IsInfinityBoosterState(item)) {
            // While the booster is unlimited, no count is reduced and no use is logged. The list
            // gets the id of the unlimited item instead.
            item = items.GetInfinityBoosterId(item);
        } else {
            // The count is read before UseBooster reduces it, as NoteUse needs the old value.
            const int32_t before = items.GetItemInventry(item);
            if (items.GetBooster(booster) < 1) continue; // the booster has expired since it was chosen
            // UseBooster tells which item it has taken. That id is logged and put into the list.
            item = items.UseBooster(booster, 1);
            NoteUse(item, before, USE_SPOT::PreparePlayStage, StageId());
        }
        if (MissionManager::IsExist()) MissionManager::Instance()->UsePreBooster(1);
        used.Put(booster, static_cast<Id>(item));
    }
    chosen = used;
    // Lent boosters aren't noted as paid, otherwise GiveBack would hand the player items that were
    // never theirs.
    if (!areLent) GetStageContext().Paid.Items = used;
}

// Returns the save of the event to which the stage belongs, or null.
Shared<Data::User::EventStageSave> OfOwnStage() {
    const StageEvent* event = GetStageContext().mStageType == StageType::Event ? StageEvent::Current() : nullptr;
    return event ? event->Reached() : nullptr;
}

// by is 1 for a play, or -1 for one that couldn't start, so that the next try is still the first.
void CountPlay(int32_t by) {
    const StageContext& stage = GetStageContext();
    Data::User::Player& player = *Save().mPlayer;
    Data::User::Item& items = *Save().mItem;
    if (stage.mStageType == StageType::Emergency && ScheduleManager::IsExist()) {
        // A started play switches the monster off, and a play that is taken back switches it on
        // again.
        if (const auto quest = ScheduleManager::Instance()->mCurrentSave_EmergencyQuest()) quest->IsActive = by < 0;
    }
    // Taking back never goes below zero: 1 becomes 0, and 0 stays 0.
    const auto count = [by](int32_t& plays) { plays = std::max(plays + by, 0); };
    if (const auto event = OfOwnStage()) count(event->PlayCount);
    // Plays of events have been counted above, and quests, battles and monsters have no count in
    // the part below.
    if (stage.mStageType != StageType::Normal && stage.mStageType != StageType::EndContents) return;
    // The master quest has its own counters, so its plays don't change those of the city.
    if (stage.IsMasterQuestStage) {
        count(player.MasterQuestSaveData->PlayCount);
        count(items.MasterQuestLotteryItemData->PlayNum);
    } else {
        count(items.NormalQuestLotteryItemData->PlayNum);
        count(player.mStatsPlayCnt);
        count(player.mDayStatsPlayCnt);
    }
}

} // namespace

void NoteStage() {
    Data::User::ActiionLogSaves& logs = *Save().mActionLogSaves;
    // This is the last stage for the logs. BeginCounts compares with a different field of the same
    // name in the player's data.
    logs.mLastStageID = StageId();
    logs.mLastStageType = static_cast<int32_t>(GetStageContext().mStageType);
    logs.mLastEventID = ScheduleManager::IsExist() ? ScheduleManager::Instance()->GetPuzzleLogEventID() : 0;
}

bool CostsHeart() {
    const StageContext& stage = GetStageContext();
    // Quest stages are excluded because they cost a ticket.
    return !stage.IsSubQuestStage && !stage.IsNoUseHeartStage && !stage.IsBeginnerEventStage();
}

bool LendsBoomerang() {
    constexpr int32_t Number = 14141;
    const StageContext& stage = GetStageContext();
    // Both conditions are needed: other beginner stages have a different definition and don't lend
    // the booster.
    return stage.IsBeginnerEventStage() && stage.mPuzzleStage && stage.mPuzzleStage->stagedataid == Number;
}

// These kinds of stage are left out whatever the event says, and so is a player who hasn't opened
// the event yet.
int32_t PowerUpLevel() {
    const StageType type = GetStageContext().mStageType;
    if (type == StageType::Sub || type == StageType::Repel || type == StageType::Boss ||
        GetStageContext().IsBeginnerEventStage() || !ScheduleManager::IsExist() ||
        !Save().mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::OpenEvent_PowerUp))
        return -1;
    const ScheduleManager& schedules = *ScheduleManager::Instance();
    const auto schedule = schedules.mCurrentSchedule_PowerUp;
    const auto save = schedules.mCurrentSave_PowerUp();
    const auto data = schedules.mCurrentSchedule_PowerUpData;
    const int64_t now = DateTimeUtil::NowSeconds();
    // Both ends of the period count as inside. The player must also have seen the start dialog, so
    // that the level isn't at risk before the event was explained.
    const bool isOn = schedule && save && data && now >= schedule->ValidAt && now <= schedule->InvalidAt &&
                      save->Has(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    // A saved level above the maximum is cut: 5 with a maximum of 3 gives 3.
    return isOn ? std::min(save->mLevel, data->MaxLevel()) : -1;
}

bool BeginCounts() {
    const StageContext& stage = GetStageContext();
    Data::User::Player& player = *Save().mPlayer;
    // Events come first, then the master quest, then the city. Each compares the present id with
    // its own last one, so switching between them doesn't reset the counts of the others.
    if (const auto event = OfOwnStage()) {
        if (event->CurrentStageDispID == event->LastStageDispID) return false;
        event->LosePlayCount = event->PlayCount = event->StatsPlayCount = 0;
        event->LastStageDispID = event->CurrentStageDispID;
        return true;
    }
    if (stage.IsMasterQuestStage) {
        Data::User::Player::MasterQuestData& quest = *player.MasterQuestSaveData;
        if (quest.CurrentMasterQuestID == quest.LastMasterQuestID) return false;
        quest.PlayCount = quest.StatsPlayCount = quest.LosePlayCount = 0;
        quest.LastMasterQuestID = quest.CurrentMasterQuestID;
        player.mLastMasterQuestStageID = StageId();
        return true;
    }
    // Kinds without counters of their own return false here and leave the city's counts alone.
    if (stage.mStageType != StageType::Normal || StageId() == player.mLastStageID) return false;
    player.mStatsPlayCnt = player.mLosePlayCnt = player.mDayStatsPlayCnt = 0;
    player.mLastStageID = StageId();
    return true;
}

bool IsNewTry() {
    const StageContext& stage = GetStageContext();
    switch (stage.mStageType) {
        // Pay has already counted the running play in this field, so a first try shows 1 and a
        // second one 2. The master quest's field below isn't raised by Pay, hence the comparison
        // with 0.
        case StageType::Normal: return Save().mPlayer->mStatsPlayCnt > 1;
        case StageType::EndContents: return Save().mPlayer->MasterQuestSaveData->StatsPlayCount > 0;
        case StageType::Event: return !stage.IsBeginnerEventStage() && RunningEvents::PlayCountOf(stage.mEventType) > 0;
        case StageType::Sub: {
            const auto section = Save().mSubQuest->GetUnitPerSection(stage.SubQuestSectionId);
            const auto tour = Save().mSubQuest->GetUnitPerMaterialTour(stage.SubQuestSectionId);
            // The section is preferred, then the tour. With neither, the count is 0 and the answer
            // is false.
            return (section ? section->UnitPerIndex->StagePlayCount : tour ? tour->StagePlayCount : 0) > 0;
        }
        default: return false;
    }
}

void Pay(const Start& start) {
    StageContext& stage = GetStageContext();
    const bool isLent = stage.IsBeginnerEventStage();
    // Empties the record of the last stage, so that GiveBack can't return its price a second time.
    stage.Paid = {};
    Save().mItem->IsConsumeLifePlayingPuzzle = false;
    // Comes before any spending, so that the used items are attributed to this stage.
    NoteStage();
    // Beginner stages cost neither a ticket nor a heart.
    if (!isLent) {
        if (stage.IsSubQuestStage) SpendTicket();
        else SpendHeart(start);
    }
    RiskPowerUp(); // also resets the values of the last stage
    SpendBoosters(isLent);
    // Must come before CountPlay. A new stage is reset to 0 and then counted as 1; the other way
    // round, the play would be wiped out.
    BeginCounts();
    CountPlay(1);
    // SpendHeart has read the flag by now, so the monster stage took no heart. From here on, the
    // flag no longer exempts it in CostsHeart.
    if (stage.mStageType == StageType::Emergency) {
        stage.IsNoUseHeartStage = false;
        Save().mItem->IsConsumeLifePlayingPuzzle = false;
    }
    // Saves everything at once. If the app is closed here, the stage has either not started, or is paid and counted.
    Save().SaveAll();
}

void GiveBack() {
    StageContext& stage = GetStageContext();
    // Takes the record out and leaves it empty, so hearts and tickets can't be returned twice.
    const StageContext::Cost paid = std::exchange(stage.Paid, {});
    Data::User::Item& items = *Save().mItem;
    items.IsConsumeLifePlayingPuzzle = false;
    items.AddLifeCount(paid.Hearts);
    items.AddTicket(paid.Tickets);
    // The list has to be in place before PreBoosters::GiveBack is called.
    stage.mUsePuzzlePreBoostersBackup = paid.Items;
    PreBoosters::GiveBack(true);
    // The flag says whether RiskPowerUp has stored values for this stage. Without it, the save
    // must not be overwritten.
    const auto power = stage.mPuzzlePowerUpValidStage ? ScheduleManager::Instance()->mCurrentSave_PowerUp() : nullptr;
    if (power) {
        power->mLevel = stage.mPuzzlePowerUpLevel;
        power->mWinCount = stage.mPuzzlePowerUpWinCount;
    }
    // The reset by BeginCounts stays. A new stage has gone from 0 to 1 and is now at 0 again.
    CountPlay(-1);
    Save().SaveAll();
}

} // namespace StageLaunch
