/*
 * Works out from a player's total number of shards how far the chain of crystals has come. No
 * progress is stored: Complete spends the total on the crystals in the order of the list, and the
 * queries by shards each use a part of its result. Initialize must run before a crystal is looked
 * up, as it fills the dictionary by id.
 */
#include "design/stories/MasterQuestMemoryStoryData.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"

DESCRIBE(MasterQuestMemoryStoryData::BaseDataModel, FIELD(StartStoryId), FIELD(SecondStartStoryId),
         FIELD(CrystalShardNum), FIELD(ReleaseKey), FIELD(GrayCrystalSprite));
DESCRIBE(MasterQuestMemoryStoryData::CrystalDataModel, FIELD(Id), FIELD(CompleteNum), FIELD(NameKey), FIELD(DetailKey),
         FIELD(CrystalSprite), FIELD(CrystalShardSprite), FIELD(CompleteStoryId), FIELD(StoryNameKey),
         FIELD(StoryDetailKey), FIELD(StorySprite));
DESCRIBE(MasterQuestMemoryStoryData, FIELD(BaseData), FIELD_AS(CrystalDataList, "CrystalData"));

void MasterQuestMemoryStoryData::Initialize() {
    // Without this, a second call would report each crystal as a duplicate.
    _crystalDataDic.Clear();
    for (const Shared<CrystalDataModel>& crystal : CrystalDataList) {
        if (!_crystalDataDic.TryAdd(crystal->Id, crystal))
            Log::Warning(Format("Crystal {0} has more than one row; the first counts.", crystal->Id));
    }
}

Shared<MasterQuestMemoryStoryData::CrystalDataModel> MasterQuestMemoryStoryData::GetCrystalData(int32_t id) const {
    return _crystalDataDic.Get(id);
}

MasterQuestMemoryStoryData::Progress MasterQuestMemoryStoryData::Complete(int32_t shards) const {
    Progress progress{.ShardsLeft = shards};
    for (const Shared<CrystalDataModel>& crystal : CrystalDataList) {
        // If crystals 1 and 2 need 10 and 20 shards, a total of 25 completes the first and leaves
        // 15. The loop ends at the first crystal that can't be paid for, even if a later one needs
        // less.
        if (progress.ShardsLeft < crystal->CompleteNum) break;
        progress.LastId = crystal->Id;
        progress.ShardsLeft -= crystal->CompleteNum;
    }
    return progress;
}

int32_t MasterQuestMemoryStoryData::GetLastCompleteCrystalId(int32_t shards) const { return Complete(shards).LastId; }

Shared<MasterQuestMemoryStoryData::CrystalDataModel> MasterQuestMemoryStoryData::GetCurrentCrystalData(
    int32_t shards) const {
    // Before the first crystal is complete, LastId is -1; raised to 0, it leads to crystal 1. The
    // ids must rise by 1 along the list for this to find the next one.
    return GetCrystalData(std::max(Complete(shards).LastId, 0) + 1);
}

int32_t MasterQuestMemoryStoryData::GetViewCrystalShardNum(int32_t shards) const { return Complete(shards).ShardsLeft; }
