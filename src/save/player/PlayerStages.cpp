/*
 * Moves the player along the map of main stages and finds the latest stage that they have won. A
 * stage has an id, an order within its city and a number for display; StageIDHelper converts
 * between them, and the player stores ids. During the master quest, a step forward goes to that
 * quest's own list and leaves the map position alone.
 */
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "save/UserData.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

// The player's position on the map of the main stages.
namespace Data::User {
namespace {

// This many stages are open to everybody.
constexpr int32_t LeastOpenStages = 155;

Shared<Stage> FindStage(int32_t city, int32_t order) {
    const Shared<StageDatas> table = GetTables().mCurrentCityStageDatas;
    // Without the stage table no stage is found, so GetNextStageData returns null and
    // IsCityFinalStage returns true.
    return table ? table->GetStage(StageIDHelper::OrderIDToStageID(city, order)) : nullptr;
}

} // namespace

void Player::Change(int32_t& field, int32_t value, const Callback<int32_t>& changed) {
    // Setting the same value again doesn't call back. Otherwise the field is changed first, so the
    // callback already sees the new value in it.
    if (field == value) return;
    field = value;
    changed(value);
}

int32_t Player::CurrentStageOrderID() const { return StageIDHelper::StageIDToOrderID(mCurrentStageID); }
void Player::SetCurrentStageOrderID(int32_t value) {
    SetCurrentStageID(StageIDHelper::OrderIDToStageID(mCurrentCityID, value));
}

int32_t Player::CurrentStageDisplayID() const { return StageIDHelper::StageIDToDisplayID(mCurrentStageID); }
void Player::SetCurrentStageDisplayID(int32_t value) {
    const int32_t stage = StageIDHelper::DisplayIDToStageID(value);
    if (stage > 0) SetCurrentStageID(stage);
}

// Returns true after a step in the master quest, or if the city has no further stage and the
// position stays. Returns false after a step on the map, and in a test play, which moves nothing.
bool Player::SetNextStage() {
    if (StageHooks::IsTestPlay()) return false;
    if (GetStageContext().IsMasterQuestStage) {
        MasterQuestSaveData->SetNextStage();
        return true;
    }
    const Shared<Stage> next = GetNextStageData();
    if (next) mCurrentStageID = next->stageid; // without the callback, since the map itself shows this step
    return !next;
}

Shared<Stage> Player::GetNextStageData() const { return FindStage(mCurrentCityID, CurrentStageOrderID() + 1); }
bool Player::IsCityFinalStage(int32_t _orderid) const { return !FindStage(mCurrentCityID, _orderid + 1); }

int32_t Player::GetLatestNextChallengeStageID() const {
    if (mLatestClearStageID == 0) return StageIDHelper::OrderIDToStageID(1, 1);
    const int32_t latest = StageIDHelper::StageIDToDisplayID(mLatestClearStageID);
    // If mMaxStageDisplayID is 100, the limit is still 155: after stage 154 comes 155, and after
    // 155 the result is -1.
    const int32_t last = std::max(LeastOpenStages, mMaxStageDisplayID);
    return latest < last ? StageIDHelper::DisplayIDToStageID(latest + 1) : -1;
}

void Player::RecalLatestClearStageID() {
    // The results of main stages may be missing, so the latest stage never moves back.
    int32_t latest = mLatestClearStageID, latestNumber = StageIDHelper::StageIDToDisplayID(latest);
    for (const auto& [id, save] : UserData::Instance()->mStages->mStageSaveDict) {
        if (!save->mPuzzleStage || !save->mPuzzleStage->IsClear()) continue;
        const int32_t number = StageIDHelper::StageIDToDisplayID(id);
        // Compares display numbers, not ids. Without a latest stage there is nothing to compare
        // with, so the first won stage is taken whatever its number. Starting from number 40, won
        // stages 38 and 42 give 42.
        if (latest != 0 && number <= latestNumber) continue;
        latest = id;
        latestNumber = number;
    }
    mLatestClearStageID = latest;
}

} // namespace Data::User
