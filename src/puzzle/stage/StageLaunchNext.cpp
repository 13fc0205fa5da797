/*
 * Decides which stage comes next after a play or from the map, and chooses it. Events and quests
 * continue in their own lists; otherwise a monster may step in before the next stage of the master
 * quest or the city. Each path calls Choose first and then corrects the type and flags in the
 * shared context, because Choose sets them for a plain stage. The progress itself is read from the
 * save data. PrepareNext only looks ahead and loads a definition, without changing the chosen
 * stage.
 */
#include "analytics/PuzzleLogs.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventStageSave.h"
#include "save/missions/SubQuest.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

// Chooses the stage that follows another one.
namespace StageLaunch {
namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;
using SubQuestType = SubQuestData::Set::SubQuestType;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns the stage that is this far ahead in the list of the event. After the last stage, the list starts again.
// Returns 0 if there is none.
int32_t StageOf(EventType type, int32_t ahead) {
    const StageEvent* event = StageEvent::Find(type);
    const auto reached = event ? event->Reached() : nullptr;
    if (!reached) return 0;
    const int32_t stage = event->At(reached->CurrentStageIndex + ahead).Id;
    // An id of 0 or less is taken as the end of the list: after the third of three stages, the
    // first one follows.
    return stage > 0 ? stage : event->At(0).Id;
}

// Returns the stage that follows after a win, if that is already known, or 0.
int32_t Following() {
    const StageContext& context = GetStageContext();
    const Data::User::Player& player = *Save().mPlayer;
    // A monster only interrupts the row, so the stage after it is the current one and not the one
    // after that.
    if (context.PuzzleEmergencyValidStage) {
        if (!context.IsMasterQuestStage) return player.mCurrentStageID;
        const int32_t last = StageIDHelper::DisplayIDToStageID(player.MasterQuestSaveData->MaxStageID);
        const auto result = last > 0 ? Save().mStages->GetPuzzleStageSave(last) : nullptr;
        // The next stage of the master quest is known only if the highest one reached is cleared.
        // Otherwise the answer is 0 and nothing is offered.
        return result && result->IsClear() ? player.GetMasterQuestStageId() : 0;
    }
    if (context.mStageType == StageType::Event) return StageOf(context.mEventType, 1);
    // A quest offers the stage that was chosen last.
    if (context.IsSubQuestStage) return context.SubQuestStageId;
    return context.IsMasterQuestStage ? player.GetNextMasterQuestStageId() : player.mCurrentStageID + 1;
}

// The next stage of the same kind

// At the end of a chain, chooses its last stage again.
Task<bool> ChooseOfQuest(int32_t section) {
    const auto chain = Save().mSubQuest->GetUnitPerSection(section);
    const auto tour = Save().mSubQuest->GetUnitPerMaterialTour(section);
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    const auto set = quests ? quests->GetSubQuestSet(section, chain ? chain->Index : 0) : nullptr;
    // The section is preferred, then the tour. With neither, -1 fails the range check below.
    const int32_t index = chain ? chain->UnitPerIndex->StageIndex : tour ? tour->StageIndex : -1;
    // With five stages, index 4 is still in the list, while 5 is past its end and leads back to
    // the stored quest stage.
    const bool isThere = set && index >= 0 && index < set->stageidlist.Count();
    if (!co_await Choose(isThere ? set->stageidlist[index] : GetStageContext().SubQuestStageId)) co_return false;
    // Set only after a successful choice, and only if the stage really came from this set.
    if (isThere) GetStageContext().SubQuestType = static_cast<int32_t>(set->type());
    co_return true;
}

Task<bool> ChooseOfMasterQuest() {
    Data::User::Player& player = *Save().mPlayer;
    const int32_t stage = player.GetMasterQuestStageId();
    if (!co_await Choose(stage)) co_return false;
    // Stored and saved only once the stage is chosen, so a failure leaves the save as it was.
    player.MasterQuestSaveData->PrevMasterQuestStageID = stage;
    Save().SavePlayerData();
    // Choose has just marked the stage as a normal one of the city, so this must come after it.
    GetStageContext().mStageType = StageType::EndContents;
    GetStageContext().IsMasterQuestStage = true;
    co_return true;
}

// Monsters that appear between the stages of the city

// True if the monster should appear now. It doesn't appear shortly before the end of its event, and leaves after some
// time.
bool IsMonsterDue(Data::User::EventEmergencyQuestSave& quest, const EventEmergencyQuestData& data, StageType on) {
    // A monster that is showing leaves when its time is up, and the next line then returns false.
    if (quest.IsShowing && quest.GetMonsterLostTime() < 1) quest.IsActive = false;
    // One that is already there stays due without a new timer, and one that isn't active stays
    // away.
    if (!quest.IsActive || quest.IsShowing) return quest.IsActive;
    const int64_t now = DateTimeUtil::NowSeconds(), left = quest.InValidAt - now;
    // All flags get the same answer. If 600 seconds are required and 500 are left, the monster is
    // switched off for good instead of being asked about again.
    quest.IsActive = quest.IsShowing = quest.ActionLogRequestFlg = left >= data.BaseData->MomentSpawnTime;
    if (quest.IsActive) {
        quest.StageType = static_cast<int32_t>(on);
        // The monster leaves at the end of its own time or of the event, whichever is earlier:
        // with 3600 and 1000 seconds, after 1000.
        quest.MonsterLostTimeAt = now + std::min<int64_t>(data.BaseData->MonsterLostTime, left);
    }
    Save().SaveEventData();
    return quest.IsActive;
}

void TellMonster(Data::User::EventEmergencyQuestSave& quest) {
    // The flag is taken and saved before sending, so each appearance is logged once, even if the
    // stage is chosen again.
    if (!std::exchange(quest.ActionLogRequestFlg, false)) return;
    Save().SaveEventData();
    const StageContext& context = GetStageContext();
    // Reads the row and the event from the context, so ChooseMonster calls this only after it has
    // set both.
    ActionLog::Send_interruption_occurred(
        {.interrupt_index = quest.QuestIndex,
         .occurrence_num = quest.QuestIndex,
         .left_time = quest.MonsterLostTimeAt - DateTimeUtil::NowSeconds(),
         .reward_item = ActionLog::CreateParameterQuestReward(*context.mPuzzleStage, context.mEventType),
         .ev_id = ScheduleManager::Instance()->GetPuzzleLogEventID(),
         .event_type = context.mEventType,
         .e_level = Save().mPlayer->GetMaterQuestCurrentID()},
        false);
}

Task<bool> ChooseMonster(StageType on) {
    const Ref<ScheduleManager> events = ScheduleManager::IsExist() ? ScheduleManager::Instance() : nullptr;
    const auto quest = events ? events->mCurrentSave_EmergencyQuest() : nullptr;
    const auto data = events ? events->mCurrentSchedule_EmergencyQuestData : nullptr;
    // IsMonsterDue comes last, because it can start the timer and save. Missing data must be
    // noticed before that.
    if (!quest || !data || !data->BaseData || !IsMonsterDue(*quest, *data, on)) co_return false;
    // The quest index counts from 1 and the list from 0, so quest 1 uses entry 0.
    const auto stage = data->GetStageData(quest->QuestIndex - 1);
    if (!stage || !co_await Choose(stage->StageID)) co_return false;
    StageContext& context = GetStageContext();
    const int32_t link = data->BaseData->LinqScheduleID;
    // A link below 0 accepts any running event of the city; otherwise only the linked schedule
    // counts.
    const EventType linked = link < 0 ? EventOfCity() : EventOfCity(link);
    context.mStageType = StageType::Emergency;
    context.mEventType = linked == EventType::None ? EventType::EmergencyQuest : linked;
    // Choose clears IsNoUseHeartStage, so it is set afterwards. This is what makes the monster
    // free in SpendHeart.
    context.PuzzleEmergencyValidStage = context.IsNoUseHeartStage = true;
    TellMonster(*quest);
    co_return true;
}

// True if the monster has appeared in the master quest.
bool WasInMasterQuest() {
    // Reads the kind of stage that IsMonsterDue stored when the monster appeared, since the
    // context no longer tells it.
    const auto quest =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSave_EmergencyQuest() : nullptr;
    return quest && quest->StageType == static_cast<int32_t>(StageType::EndContents);
}

} // namespace

EventType EventOfCity(const Nullable<int32_t>& schedule) {
    // The first suitable event wins, so the order of the list decides if several are running.
    for (const StageEvent& event : StageEvent::All()) {
        if (event.HasOwnStages || event.Event == EventType::EmergencyQuest) continue;
        const auto save = event.Save();
        // Without a given schedule, the save's id is compared with itself, which is true for every
        // event.
        if (save && event.DataId().HasValue() && save->IsPlayEnable() &&
            schedule.ValueOr(save->ScheduleId) == save->ScheduleId)
            return event.Event;
    }
    return EventType::None;
}

// If the event has ended meanwhile, the player can continue with the current stage.
Task<bool> ChooseOfEvent(EventType event) {
    const StageContext& context = GetStageContext();
    // The present stage is a fallback only if it belongs to this event. A stage of the city must
    // not be marked as one of the event.
    const bool isOfEvent = context.mStageType == StageType::Event && context.mEventType == event && context.mStage;
    const int32_t next = StageOf(event, 0), present = isOfEvent ? context.mStage->stageid : 0;
    if (!co_await Choose(next > 0 ? next : present)) co_return false;
    // The event arrives by value, so it is still right here, although Choose has overwritten
    // mEventType.
    GetStageContext().mStageType = StageType::Event;
    GetStageContext().mEventType = event;
    co_return true;
}

Task<> PrepareNext() {
    StageContext& context = GetStageContext();
    // Cleared first, so that after a failure the dialog doesn't find the definition of an earlier
    // stage.
    context.mPuzzleStageParDataNext = nullptr;
    const int32_t id = Following();
    const Shared<PuzzleStage> next = id > 0 ? co_await Find(id) : nullptr;
    if (next) context.mPuzzleStageParDataNext = co_await LoadDefinition(next->stagedataid);
}

Task<bool> ChooseNext() {
    if (ScheduleManager::IsExist()) ScheduleManager::Instance()->UpdatePuzzleCampaign();
    StageContext& context = GetStageContext();
    // Cleared before choosing, since Choose doesn't touch it and only ChooseMonster sets it again.
    context.PuzzleEmergencyValidStage = false;
    // Copied, because the choices below overwrite the type in the context.
    const StageType type = context.mStageType;
    if (type == StageType::Event) co_return co_await ChooseOfEvent(context.mEventType);
    if (context.IsSubQuestStage) co_return co_await ChooseOfQuest(context.SubQuestSectionId);
    // Choosing a monster has cleared the master quest flag, so after one the save tells where to
    // go on.
    const bool isMaster = type == StageType::Emergency ? WasInMasterQuest() : context.IsMasterQuestStage;
    // After a monster, no other one is tried, so a regular stage always lies between two.
    if (type != StageType::Emergency && co_await ChooseMonster(type)) co_return true;
    co_return isMaster ? co_await ChooseOfMasterQuest() : co_await Choose(NextStageId());
}

Task<bool> ChooseFromHome(bool isMasterQuest) {
    GetStageContext().PuzzleEmergencyValidStage = false;
    // From the map there is no last stage to look at, so the caller says which row the player is
    // in.
    if (co_await ChooseMonster(isMasterQuest ? StageType::EndContents : StageType::Normal)) co_return true;
    co_return isMasterQuest ? co_await ChooseOfMasterQuest() : co_await Choose(NextStageId());
}

} // namespace StageLaunch
