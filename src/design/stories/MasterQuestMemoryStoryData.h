#pragma once

#include "core/Prelude.h"

// Crystals that the player completes one after the other with shards from the master quest. Each completed crystal
// unlocks a story.
struct MasterQuestMemoryStoryData {
    struct BaseDataModel {
        int32_t StartStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t CrystalShardNum = 0; // number of shards for a cleared stage
        Text ReleaseKey;             // key of the island's step that unlocks the crystals
        Text GrayCrystalSprite;
        DESCRIBED(BaseDataModel);
    };
    struct CrystalDataModel {
        int32_t Id = 0;          // the first is 1
        int32_t CompleteNum = 0; // required number of shards
        Text NameKey;
        Text DetailKey;
        Text CrystalSprite;
        Text CrystalShardSprite; // not used
        int32_t CompleteStoryId = 0;
        Text StoryNameKey;
        Text StoryDetailKey;
        Text StorySprite;
        DESCRIBED(CrystalDataModel);
    };

    Shared<BaseDataModel> BaseData = New<BaseDataModel>();
    List<Shared<CrystalDataModel>> CrystalDataList = List<Shared<CrystalDataModel>>::Empty();

    void Initialize();
    Shared<CrystalDataModel> GetCrystalData(int32_t id) const;
    // These functions expect the player's total number of shards.
    int32_t GetLastCompleteCrystalId(int32_t shards) const;               // -1 if no crystal is complete
    Shared<CrystalDataModel> GetCurrentCrystalData(int32_t shards) const; // null if all are complete
    int32_t GetViewCrystalShardNum(int32_t shards) const;                 // returns the shards of the current crystal

private:
    struct Progress {
        int32_t LastId = -1;
        int32_t ShardsLeft = 0;
    };
    Progress Complete(int32_t shards) const;

    Dict<int32_t, Shared<CrystalDataModel>> _crystalDataDic;

    DESCRIBED(MasterQuestMemoryStoryData);
};
