/*
 * Sends one record when a play starts, with a type that depends on the stage type. SendStart()
 * collects the shared values in PlayFacts and stops if they aren't told. Describe() then copies
 * them into the chosen record, and master quest and sub-quest stages add one more value before
 * sending.
 */
#include "puzzle/results/StartLogs.h"

#include "analytics/PuzzleLogs.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/missions/SubQuestData.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/PlayFacts.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"

using Define::Stage::StageType;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// The fields are matched by name at compile time. A record without one of them still compiles and
// just doesn't get the value, so a renamed field is dropped without an error.
template <class Record>
Record Describe(const PlayFacts& facts) {
    Record record;
    facts.CopyTo(record);
    if constexpr (requires { record.advert_bonus; }) record.advert_bonus = GetPuzzleLog().moviebonus;
    // True if the play costs a life, which is when infinite life is off.
    if constexpr (requires { record.cost_stamina; }) record.cost_stamina = !Save().mItem->IsInfinityLifeEnable();
    return record;
}

int32_t QuestProgress(int64_t quest) {
    const auto type = static_cast<SubQuestData::Set::SubQuestType>(GetStageContext().SubQuestType);
    // Takes the last digit of the stage id: 1203 gives 3, and 1210 gives 0.
    if (type == SubQuestData::Set::SubQuestType::Normal) return Gains::StageId() % 10;
    const auto tour = Save().mSubQuest->GetUnitPerMaterialTour(static_cast<int32_t>(quest));
    // Other types use the saved position in the tour, or 1 if the save has no entry for it.
    return tour ? tour->StageIndex : 1;
}

} // namespace

void StartLogs::SendStart() {
    const PlayFacts facts;
    if (!facts.IsTold) return;
    switch (GetStageContext().mStageType) {
        case StageType::EndContents: {
            auto record = Describe<ActionLog::ActionLog_puzzle_starts_m>(facts);
            record.rank_cup = Save().mPlayer->MasterQuestSaveData->GetUserScore(Save().mPlayer->FriendCode);
            return ActionLog::Send_puzzle_starts_m(record, false);
        }
        case StageType::Sub: {
            auto record = Describe<ActionLog::ActionLog_puzzle_starts_s>(facts);
            // quest_id holds the set's id here, because AddSubQuest() stored it; otherwise IsTold
            // would have ended this above.
            record.quest_progress = QuestProgress(facts.quest_id);
            return ActionLog::Send_puzzle_starts_s(record, false);
        }
        case StageType::Repel:
            return ActionLog::Send_puzzle_starts_r(Describe<ActionLog::ActionLog_puzzle_starts_r>(facts), false);
        case StageType::Event:
            return ActionLog::Send_puzzle_starts_e(Describe<ActionLog::ActionLog_puzzle_starts_e>(facts), false);
        case StageType::Emergency:
            return ActionLog::Send_puzzle_starts_i(Describe<ActionLog::ActionLog_puzzle_starts_i>(facts), false);
        // StageType::None doesn't get here, because PlayFacts clears IsTold for it.
        default: return ActionLog::Send_puzzle_starts(Describe<ActionLog::ActionLog_puzzle_starts>(facts), false);
    }
}
