/*
 * Decides whether a story of the master quest is due at home, and tells it. The checks only read
 * the save, while the two play functions show a story and then move the save on, so that the same
 * check no longer finds it due. The progress through the crystals is a single number, the last
 * crystal told, which is compared with the last one that the player's shards complete.
 */
#include "home/stories/HomeMemoryStories.h"

#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "guide/stories/StoryDemoManager.h"
#include "home/HomeRequests.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"

#include <algorithm>

using Flag = Define::OtherFlag::Id;

namespace {

Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }

// Returns null while the master quest is closed.
Shared<MasterQuestMemoryStoryData> Crystals(const HomeGame& home) {
    const auto season = Player().MasterQuestSaveData;
    const bool isOpen = home.Requests->MasterRankingStartPopupRequest ||
                        (season && season->IsOn(Data::User::Player::MasterQuestData::FlagBit::PuzzleStageSet));
    return isOpen ? GetTables().MasterQuestMemoryStoryMasterData : nullptr;
}

// Returns the crystal whose story was told last, or 0.
int32_t LastTold() { return std::max(Player().IslandMenuMemoryStoryData->LastClearReportMasterId, 0); }

void MarkAsNew(int32_t crystal) {
    List<int32_t>& toSee = Player().IslandMenuMemoryStoryData->UnConfirmedIdList;
    // An id is listed once, however often it is marked. The caller has to save the change.
    if (!toSee.Contains(crystal)) toSee.Add(crystal);
}

Task<> Tell(int32_t story) {
    if (story > 0) co_await StoryDemoManager::ShowIslandStory(story);
}

} // namespace

bool HomeMemoryStories::IsStartDue(HomeGame& home) {
    const auto crystals = Crystals(home);
    // The test for null must stay first, since the release key is read from the table.
    return crystals && !Player().OtherFlag.IsOn(Flag::PlayStartMasterQuestMemoryStory) &&
           Data::UserData::Instance()->mIsland->IsPassedProgressKey(crystals->BaseData->ReleaseKey);
}

bool HomeMemoryStories::IsStoryDue(HomeGame& home) {
    const auto crystals = Crystals(home);
    const int32_t shards = Data::UserData::Instance()->mItem->GetItemNum(Define::Item::Id::CrystalShard);
    // If crystal 2 was told last and the shards complete crystal 4, this stays true for two plays,
    // which tell 3 and then 4.
    return crystals && LastTold() < crystals->GetLastCompleteCrystalId(shards);
}

// Stages give shards from then on, even if the story could not be shown.
Task<> HomeMemoryStories::OnStartMemoryStoryPlay(HomeGame&) {
    const auto& base = GetTables().MasterQuestMemoryStoryMasterData->BaseData;
    // This flag is set below and not cleared here, so a later start finds it on and tells the
    // second story.
    const bool isSecond = Player().OtherFlag.IsOn(Flag::PlayMemoryStoryFirstSinario);
    co_await Tell(isSecond ? base->SecondStartStoryId : base->StartStoryId);
    Player().OtherFlag.On(Flag::PlayMemoryStoryFirstSinario);
    Player().OtherFlag.On(Flag::PlayStartMasterQuestMemoryStory);
    MarkAsNew(1);
    Data::UserData::Instance()->SavePlayerData();
}

Task<> HomeMemoryStories::OnMemoryStoryPlay(HomeGame&) {
    const auto crystals = GetTables().MasterQuestMemoryStoryMasterData;
    const int32_t id = LastTold() + 1;
    const auto crystal = crystals->GetCrystalData(id);
    // A crystal without data gives story 0, which Tell skips. The id still counts as told, so the
    // home isn't held at it.
    co_await Tell(crystal ? crystal->CompleteStoryId : 0);
    Player().IslandMenuMemoryStoryData->LastClearReportMasterId = id;
    if (crystals->GetCrystalData(id + 1)) MarkAsNew(id + 1);
    Data::UserData::Instance()->SavePlayerData();
}
