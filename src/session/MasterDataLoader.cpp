/*
 * Fills the game's design tables, first from the built-in data with LoadBuiltIn, then from the
 * downloads with LoadDownloaded. Both start one table per frame and share a Pass with the
 * callbacks, which count it down as tables arrive or fail; the coroutine waits until the count is
 * 0. The stages of the current city have their own loader, because TakeStages also moves the
 * player's save on to the new table. When the loads have ended, UseTables updates what depends on
 * them.
 */
#include "session/MasterDataLoader.h"

#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/TMPFontSetter.h"
#include "design/DesignTables.h"
#include "design/TableList.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/assets/TextAsset.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/files/Log.h"
#include "events/MissionManager.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "ui/missions/AchievementManager.h"

namespace {

// Counts the tables that are being loaded.
struct Pass {
    // Each load adds 1 when it starts and must take 1 away exactly once, on success or failure.
    // Otherwise the coroutine would wait forever or go on too early.
    int InFlight = 0;
    bool HasFailed = false;
};
using SharedPass = std::shared_ptr<Pass>;

void Fail(const SharedPass& pass, const Text& address) {
    Log::Warning("The table " + address + " can't be loaded.");
    pass->HasFailed = true;
    --pass->InFlight;
}

// Loads a table. The old one remains until the new one has arrived, since the home screen may be using it.
void LoadTable(const SharedPass& pass, const TableSource& table, const Text& address, bool isDownloaded) {
    ++pass->InFlight;
    // Captures the address of the entry, so the entry of AllTables has to outlive the load. After
    // a failure the table is cleared and doesn't keep its old content.
    const auto fail = [pass, address, table = &table] {
        table->Clear();
        Fail(pass, address);
    };
    const auto take = [pass, fail, address, table = &table, isDownloaded](const Shared<TextAsset>& asset) {
        try {
            // Comes before the count goes down, since an exception from Take leads to fail, which
            // does its own counting.
            table->Take(asset->Content());
            --pass->InFlight;
        } catch (const std::exception& error) {
            Log::Warning("The table " + address + " is damaged: " + error.what());
            if (isDownloaded) AddressablePseudo::Instance()->DeleteRemoteAssetInDevice(address);
            fail();
        }
    };
    // Deletes the missing table's data from the device, so that the next download fetches them again.
    const auto missing = [fail, address, isDownloaded] {
        if (isDownloaded) AddressablePseudo::Instance()->DeleteRemoteAssetInDevice(address);
        fail();
    };
    // An ordinary failure leaves the files on the device as they are; only a missing or damaged
    // download is deleted.
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, {Process, take}, ResManager::CachePriority::None,
                                                            {Process, fail}, {Process, missing});
}

// Adjusts the save to the new table of stages.
void TakeStages(const Shared<StageDatas>& stages) {
    GetTables().mCurrentCityStageDatas = stages;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Without stage saves there is nothing to adjust, and only the table is replaced.
    if (!data->mStages) return;
    Data::User::Player& player = *data->mPlayer;
    // A player who had won the last stage moves on to the first new one.
    const Shared<Stage> next = player.GetNextStageData();
    // For example, if stage 40 is both the current and the latest won stage and the table now has
    // 41 as the next, the player moves to 41. A player who is still on an unfinished stage stays
    // there.
    if (next && player.mCurrentStageID == player.mLatestClearStageID) {
        player.SetCurrentStageID(next->stageid);
        data->SavePlayerData();
    }
    if (player.mCurrentStageID > 0) data->mStages->GetStageSave(player.mCurrentStageID);

    const Shared<Data::User::Player::MasterQuestData> quest = player.MasterQuestSaveData;
    // MaxStageID is a display id and must be converted before the lookup in the saves. A result of
    // 0 means that there is no quest or no stage in it yet.
    const int32_t last = quest && quest->MaxStageID > 0 ? StageIDHelper::DisplayIDToStageID(quest->MaxStageID) : 0;
    const auto result = last > 0 ? data->mStages->GetPuzzleStageSave(last) : nullptr;
    // Goes on only if the save shows that last stage as won. The quest's present stage id is then
    // stored as the previous one.
    if (!result || !result->IsClear()) return;
    quest->PrevMasterQuestStageID = player.GetMasterQuestStageId();
    data->SavePlayerData();
}

// Needs the player's save, since mCurrentCityID decides which stages are loaded.
void LoadStages(const SharedPass& pass) {
    ++pass->InFlight;
    const auto take = [pass](const Shared<StageDatas>& stages) {
        --pass->InFlight;
        TakeStages(stages);
    };
    const auto fail = [pass] { Fail(pass, "of the city's stages"); };
    StageDatas::Load(Data::UserData::Instance()->mPlayer->mCurrentCityID, {Process, take}, {Process, fail});
}

void LoadDailyMissions(const SharedPass& pass) {
    ++pass->InFlight;
    const auto take = [pass](bool isLoaded) {
        // Success and failure arrive through the same callback. Fail counts down itself, so only
        // the other branch does it here.
        if (isLoaded) --pass->InFlight;
        else Fail(pass, "of the daily missions");
    };
    MissionManager::Instance()->ReloadMissionData({Process, take});
}

// Updates what is calculated from the tables, after all have been loaded.
void UseTables() {
    if (GetTables().AchievementData) AchievementManager::Instance()->TakeTable();
    Data::UserData::Instance()->mItem->UpdateListRequiredMaterialYet();
}

} // namespace

// Returns true if no load has failed. Both flags are off while it runs, and IsRemoteDataLoaded
// stays off until LoadDownloaded has done its part.
Task<bool> MasterDataLoader::LoadBuiltIn() {
    IsBuiltInDataLoaded = IsRemoteDataLoaded = false;
    ResManager::Instance()->RemoveAddressableCachesLessThan(ResManager::CachePriority::Wording);
    LocalizeManager::ReloadWordingDict(false);
    const SharedPass pass = std::make_shared<Pass>();
    // Starts to load one table per frame, so that the progress bar keeps moving.
    for (const TableSource& table : AllTables()) {
        if (!*table.BuiltIn) {
            // Cleared, so that content from an earlier download doesn't stay beside the built-in
            // tables.
            table.Clear();
            continue;
        }
        LoadTable(pass, table, table.BuiltIn, false);
        co_await Seconds(0);
    }
    // Stages that are already there are kept; LoadDownloaded replaces them later.
    if (!GetTables().mCurrentCityStageDatas) LoadStages(pass);
    co_await Until([&] { return pass->InFlight == 0; });
    // Set after a failure too: the flag says that the pass has ended, the result whether it went
    // well.
    IsBuiltInDataLoaded = true;
    UseTables();
    co_return !pass->HasFailed;
}

// Replaces the built-in tables by the downloaded ones and returns true if no load has failed. The
// stages follow in a second step, after the other tables.
Task<bool> MasterDataLoader::LoadDownloaded() {
    IsRemoteDataLoaded = false;
    LocalizeManager::SetDownlodedFontDataFlag(true);
    LocalizeManager::ReloadWordingDict(true);
    TMPFontSetter::SetFont(LocalizeManager::Language(), true, {}, false);
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>("PuzzleUIAtlas", {},
                                                              ResManager::CachePriority::Permanent);
    const SharedPass pass = std::make_shared<Pass>();
    LoadDailyMissions(pass);
    for (const TableSource& table : AllTables()) {
        // A table without a download keeps the content it already has.
        if (!*table.Downloaded) continue;
        LoadTable(pass, table, table.Downloaded, true);
        co_await Seconds(0);
    }
    co_await Until([&] { return pass->InFlight == 0; });
    // Leaves before the stages are touched, so the present ones remain and IsRemoteDataLoaded
    // stays false.
    if (pass->HasFailed) co_return false;
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    IsRemoteDataLoaded = true;
    // Cleared only now, since the other downloads have succeeded. Until TakeStages stores the new
    // stages, mCurrentCityStageDatas is null.
    GetTables().mCurrentCityStageDatas = nullptr;
    GetTables().mCityStageDatasDict.Clear();
    LoadStages(pass);
    // Uses the same pass again: its count was back at 0, and a failure of the stages still reaches
    // the result.
    co_await Until([&] { return pass->InFlight == 0; });
    UseTables();
    co_return !pass->HasFailed;
}
