/*
 * Updates the save data after a won stage: progress, flags, notices, boosters, lose streak, heart
 * and next stage. The functions work on the one UserData instance and take the stage from the
 * session's context, so the context must still describe the won stage when they are called.
 */
#include "puzzle/results/ClearProgress.h"

#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "core/define/RenounceFlag.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/island/IslandMaterialData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "events/OstrelEngineManager.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/Gains.h"
#include "puzzle/stage/EndlessItems.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/OstrelEngineSaves.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"
#include "session/StageContext.h"

namespace ClearProgress {
namespace {

using Define::Stage::StageType;
using Flag = Define::OtherFlag::Id;
using Renounce = Define::RenounceFlag::Id;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Up to this stage, the player isn't asked for a review.
constexpr int32_t FirstReviewStage = 1001029;

void SetFlags(const Stage& stage) {
    Data::User::Player& player = *Save().mPlayer;
    const int32_t present = player.CurrentStageDisplayID();
    const bool hasTables = MasterDataLoader::IsRemoteDataLoaded;
    // The player's position is a display ID, so the stage ID is translated before the two are
    // compared.
    const auto hasReached = [&](int32_t id) { return present >= StageIDHelper::StageIDToDisplayID(id); };
    // Each flag is switched on when its condition holds and is left alone otherwise. hasTables
    // comes first in its conditions, so that hasReached isn't called before the remote tables are
    // loaded. OpenEvent needs a win of exactly that stage, whereas the flags with hasReached can
    // also be set by a later one.
    const struct {
        Flag Opens;
        bool IsDue;
    } flags[] = {
        {Flag::PlayedFirstPuzzle, true},
        {Flag::EncountScorvane, stage.displayid > 1},
        {Flag::OpenEvent, stage.stageid == 1001023},
        {Flag::OpenEvent_PowerUp, hasTables && hasReached(1001045)},
        {Flag::OpenEvent_SpRanking,
         hasTables && Save().mIsland->IsPassedProgressKey("S0004_11") && hasReached(1001039)},
    };
    for (const auto& [flag, isDue] : flags)
        if (isDue) player.OtherFlag.On(flag);
    if (stage.stageid == 1001006) player.RenounceFlag.On(int64_t(Renounce::Stage_6_Cleared));
    if (stage.stageid == 1001015) player.RenounceFlag.On(int64_t(Renounce::Stage_15_Cleared));

    // Counts down over the wins after the limit. With 2 left, two wins lower the number to 0 and
    // the third switches the flag on. Once it is on, the count stops.
    if (player.OtherFlag.IsOn(Flag::OpenReviewPopup) || stage.stageid <= FirstReviewStage) return;
    if (player.mUntilReviewStageNum < 1) player.OtherFlag.On(Flag::OpenReviewPopup);
    else --player.mUntilReviewStageNum;
}

// Announces new clothes when the player first has a material with which they can be bought.
void NoticeClothes() {
    const Shared<IslandMaterialData> materials = GetTables().IslandMaterialMasterData;
    if (!materials) return;
    for (const auto& material : materials->infolist) {
        // AddNoticeDressUpItemList is called just for materials that the player has, and a notice
        // is requested when it returns true.
        if (!Save().mItem->HasIslandMaterialItem(material->id) ||
            !Save().mDressUp->AddNoticeDressUpItemList(material->id, true))
            continue;
        Save().mItem->AddDressLineupNoticeRequest = true;
        Save().mItem->AddDressLineupNotified = false; // the last notice was about other clothes
    }
}

} // namespace

void FirstClear() {
    const Shared<Stage> stage = GetStageContext().mStage;
    if (!stage) return;
    int32_t& latest = Save().mPlayer->mLatestClearStageID;
    // Goes forward but not back: winning an earlier stage again keeps the later one. A value of 0
    // is replaced without being translated.
    if (latest == 0 || StageIDHelper::StageIDToDisplayID(latest) < stage->displayid) latest = stage->stageid;
    SetFlags(*stage);
    NoticeClothes();
}

// For the boosters that are used during a stage. The others are ended in the dialog before a stage, where they are
// chosen.
void EndInfiniteBoosters() {
    using Define::Item::Id;
    for (const Id item :
         {Id::BoosterPointCrushInfiniteLife_15, Id::BoosterCrossCrushInfiniteLife_15, Id::BoosterSwapInfiniteLife_15})
        EndlessItems::EndBooster(item);
}

void EndLoseStreak() {
    Save().mOstrelEngineSaves->No1ResetCount();
    // A missing table counts as no limited tour, so the time can still be set then.
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    if (OstrelEngineManager::IsExist() && OstrelEngineManager::Instance()->mIsNo1OnceExecute &&
        !(quests && quests->IsLimitedTour(Gains::StageId())))
        Save().mOstrelEngineSaves->No1OnceExecuteTime = DateTimeUtil::Now();
}

void ReturnHeart() {
    Data::User::Item& items = *Save().mItem;
    // The exchange clears the mark even if the stage needs no heart, so a second call gives
    // nothing.
    if (!std::exchange(items.IsConsumeLifePlayingPuzzle, false) || GetStageContext().IsNoUseHeartStage) return;
    Gains::Give(static_cast<int32_t>(Define::Item::Id::Life), 1, Gains::GET_SPOT::ReturnHeart, 0);
}

void SetNextStage() {
    const StageContext& stage = GetStageContext();
    switch (stage.mStageType) {
        case StageType::Normal:
        case StageType::EndContents:
            // Without a stage, or with a display ID of 0, the player isn't moved on, but the
            // emergency quest is still advanced.
            if (stage.mStage && stage.mStage->displayid > 0) Save().mPlayer->SetNextStage();
            return EventProgress::AdvanceEmergencyQuest();
        case StageType::Event:
        case StageType::Repel:
        case StageType::Boss:
        case StageType::Emergency: return;
        // A stage type that isn't named above is treated as a sub-quest, so a new type needs its
        // own case if it isn't one.
        default: Save().mSubQuest->SetNextStageData(stage.SubQuestSectionId);
    }
}

} // namespace ClearProgress
