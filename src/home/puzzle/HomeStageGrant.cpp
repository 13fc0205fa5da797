/*
 * Marks the stages up to a target as won, in two passes. The first loads the cities from 1 to
 * cityId and only collects what is still to be won, so that a failed load can return before the
 * save is touched. The second writes the results and gives the rewards. Then the player's position
 * moves forward if the target lies ahead of it, and the save is written once.
 */
#include "home/puzzle/HomeStageGrant.h"

#include "design/items/ItemHelper.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/async/Reply.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "social/UserDataManager.h"

#include <limits>

namespace {

struct Won {
    int32_t StageId = 0, Score = 0;
    Shared<PuzzleStage> Stage;
};

Task<Shared<StageDatas>> Load(int32_t cityId) {
    // Turns the two callbacks of StageDatas::Load into one awaited result: the city, or null
    // through the second callback.
    const Reply<Shared<StageDatas>> loaded;
    StageDatas::Load(cityId, loaded, loaded.Tells<>(nullptr));
    co_return co_await loaded.Get();
}

// Returns the stages up to this number, in order.
List<Shared<Stage>> UpTo(int32_t number, const StageDatas& city) {
    List<Shared<Stage>> stages = List<Shared<Stage>>::Empty();
    for (const auto& [id, stage] : city.stages)
        if (stage && stage->displayid <= number) stages.Add(stage);
    stages.Sort([](const Shared<Stage>& a, const Shared<Stage>& b) { return a->stageid < b->stageid; });
    return stages;
}

void Give(const PuzzleStage& stage) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Rewards that are neither partners nor player icons are passed over.
    for (const auto& reward : stage.rewarddatas) {
        if (!reward) continue;
        if (ItemHelper::IsPartner(reward->itemid)) items.AddPartner(reward->itemid);
        else if (ItemHelper::IsPlayerIcon(reward->itemid)) items.AddPlayerIcon(reward->itemid);
    }
}

} // namespace

Task<bool> HomeStageGrant::GrantCityStageProgressAsync(int32_t cityId, int32_t ordrId, uint8_t star) {
    using Status = Data::User::StageSaves::StageSave::PuzzleStageSave::PUZZLESTAGESTATUS;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    List<Won> won = List<Won>::Empty();
    int32_t target = 0;
    for (int32_t id = 1; id <= cityId; ++id) {
        const Shared<StageDatas> city = co_await Load(id);
        if (!city) co_return false;
        const Shared<Stage> last = city->GetStage(StageIDHelper::OrderIDToStageID(cityId, ordrId));
        if (id == cityId && !last) co_return false;
        if (last) target = last->displayid;
        // The id looked up belongs to the target city. With cityId 3, cities 1 and 2 normally
        // don't contain it and are taken whole, while city 3 ends at the target.
        const int32_t end = last ? target : std::numeric_limits<int32_t>::max();
        for (const Shared<Stage>& stage : UpTo(end, *city)) {
            // Skipping won stages also keeps a second grant from giving their rewards again.
            if (save->mStages->GetPuzzleStageSave(stage->stageid)->IsClear()) continue;
            const auto definition = co_await StageLaunch::LoadDefinition(stage->puzzlestage->stagedataid);
            if (!definition) co_return false;
            // The score is the threshold for three stars, whatever number of stars is granted.
            won.Add({stage->stageid, definition->mScoreThrStar3, stage->puzzlestage});
        }
    }
    for (const Won& each : won) {
        const auto result = save->mStages->GetPuzzleStageSave(each.StageId);
        result->SetStatus(Status::CLEAR);
        result->SetStar(star);
        result->SetScore(each.Score);
        Give(*each.Stage);
    }
    // Main stages count as won up to the player's latest stage.
    Data::User::Player& player = *save->mPlayer;
    const int32_t before = StageIDHelper::StageIDToDisplayID(player.mLatestClearStageID);
    // With 40 won before, a target of 55 and 50 stages in all, latest becomes 50. With a target of
    // 30 the position stays, and the result is false, though gaps below 30 have been filled.
    const int32_t latest = std::min(target, StageIDHelper::GetMaxStage());
    if (latest > before) {
        player.SetCurrentStageDisplayID(latest); // stays there if no stage follows
        player.SetCurrentStageDisplayID(latest + 1);
        player.mLatestClearStageID = StageIDHelper::DisplayIDToStageID(latest);
    }
    player.SetCurrentCityID(StageIDHelper::ExtractionCityIDFromStageID(player.mLatestClearStageID));
    UserDataManager::Instance()->Save();
    co_return target > before;
}
