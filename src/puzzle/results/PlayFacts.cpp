/*
 * Collects the values that analytics records have in common from the stage context, the puzzle
 * log, the save and the event schedule. The constructor first fills the fields that don't depend
 * on the stage type, then one switch lets a helper add fields for that type or overwrite earlier
 * ones. A helper that finds nothing to report clears IsTold, so a caller has to check that flag
 * before it sends a record.
 */
#include "puzzle/results/PlayFacts.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "analytics/PuzzleLogs.h"
#include "core/StringUtils.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/RunningEvents.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/Gains.h"
#include "save/UserData.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventStageSave.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"

using Define::Stage::EventType;
using Define::Stage::StageType;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// True for events that are played on the city's stages.
bool IsOnCityStages(EventType event) {
    using enum EventType;
    return event == SearchEvent || event == FashionFortune || event == SeasonPassNS || event == CoopMonsterBattleNS;
}

} // namespace

PlayFacts::PlayFacts() {
    const StageContext& stage = GetStageContext();
    const PuzzleLog& log = GetPuzzleLog();
    play_id = ActionLogManager::Instance()->playid;
    stage_id = std::to_string(Gains::StageId());
    infinite_seg = ActionLog::CreateParameterInfiniteSeg();
    item_id = ActionLog::CreateParameterBonusChanceItemId(log);
    chance = ActionLog::CreateParameterChance(log, stage.mEventType);
    stamina = Save().mItem->LifeCount();
    stage_type = static_cast<int64_t>(stage.mStageType);
    event_type = static_cast<int64_t>(stage.mEventType);
    // An id below zero is reported as 0, for example -1 becomes 0.
    mewkin_id = std::max(log.mewkinchance_itemid, 0);
    organism_id = std::max(log.environmentbiologychance_itemid, 0);
    // In other cases ev_id keeps its default of 0, unless AddEvent() or AddEmergency() sets it
    // below.
    if (IsOnCityStages(stage.mEventType) && !RunningEvents::IsCompleted(stage.mEventType))
        ev_id = ScheduleManager::Instance()->GetPuzzleLogEventID();
    // Without stage data the board is the text "0", and the difficulty keeps its default of 0.
    board_id = std::to_string(stage.mPuzzleStageParData ? stage.mPuzzleStageParData->BoardID : 0);
    if (stage.mPuzzleStageParData) difficulty = static_cast<int64_t>(stage.mPuzzleStageParData->Difficulty);
    // This has to stay after the assignments above, because the helpers replace some of them:
    // AddSubQuest() sets stamina and chance again, for example. A type without a case keeps the
    // common fields and is still told.
    switch (stage.mStageType) {
        case StageType::None: IsTold = false; break;
        case StageType::EndContents: AddMasterQuest(); break;
        case StageType::Sub: AddSubQuest(); break;
        case StageType::Event: AddEvent(); break;
        case StageType::Emergency: AddEmergency(); break;
        case StageType::Repel: quest_id = stage.RepelDataId; break;
        default: break;
    }
}

void PlayFacts::AddMasterQuest() {
    const Data::User::Player::MasterQuestData& quest = *Save().mPlayer->MasterQuestSaveData;
    ranking_id = StringUtils::TryParse_Int(quest.CurrentMasterQuestVersion, 0);
    // The reported level is one higher than the saved id: a saved 4 becomes 5.
    e_level = quest.CurrentMasterQuestID + 1;
    rank_join_total = quest.MasterQuestTotalCount;
    rank_play_total = quest.CurrentRankingMasterPlayNum;
}

void PlayFacts::AddSubQuest() {
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    const auto set = quests ? quests->GetSubQuestSetFromStageId(Gains::StageId()) : nullptr;
    constexpr auto Monsters = static_cast<int32_t>(SubQuestData::Set::SubQuestType::MonsterTour);
    // Monster tours and stages that belong to no set aren't told. The return below also guarantees
    // that set isn't null when it is read.
    IsTold = set && GetStageContext().SubQuestType != Monsters;
    if (!IsTold) return;
    quest_id = set->setid;
    quest_type = set->GetActionLogSubQuestType();
    // Sub-quests report the number of tickets instead of the lives that the constructor stored.
    stamina = Save().mItem->Ticket();
    chance = ActionLog::CreateParameterChance(GetPuzzleLog(), EventType::None);
}

void PlayFacts::AddEvent() {
    const EventType event = GetStageContext().mEventType;
    // Events on city stages are deliberately left without a save here, which makes them untold.
    const auto save = IsOnCityStages(event) ? nullptr : EventProgress::SaveOf(event);
    IsTold = static_cast<bool>(save);
    if (!IsTold) return;
    ev_id = save->GetActionLogEventID();
    stage_index = save->CurrentStageDispID;
}

void PlayFacts::AddEmergency() {
    const StageContext& stage = GetStageContext();
    const auto save = ScheduleManager::Instance()->mCurrentSave_EmergencyQuest();
    // An event on the city's stages takes precedence over the emergency quest's own save. If
    // neither applies, ev_id keeps its value from the constructor.
    if (IsOnCityStages(stage.mEventType)) ev_id = ScheduleManager::Instance()->GetPuzzleLogEventID();
    else if (save) ev_id = save->GetActionLogEventID();
    if (stage.mPuzzleStage) reward_item = ActionLog::CreateParameterQuestReward(*stage.mPuzzleStage, stage.mEventType);
    e_level = Save().mPlayer->GetMaterQuestCurrentID();
    // Both fields get the same index, or 0 without a save.
    interrupt_index = occurrence_num = save ? save->QuestIndex : 0;
}
