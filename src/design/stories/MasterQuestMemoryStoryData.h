#pragma once

#include "core/Prelude.h"

// Crystals that players complete one after another with shards from the master quest. Each tells a story.
struct MasterQuestMemoryStoryData {
    struct BaseDataModel {
        int32_t StartStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t CrystalShardNum = 0; // shards that a cleared stage gives
        Text ReleaseKey;             // the step of the island's progress that opens them
        Text GrayCrystalSprite;
        DESCRIBED(BaseDataModel);
    };
    struct CrystalDataModel {
        int32_t Id = 0;          // from 1 on, in order
        int32_t CompleteNum = 0; // shards that it takes
        Text NameKey;
        Text DetailKey;
        Text CrystalSprite;
        Text CrystalShardSprite;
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
    // For a player who has won so many shards.
    int32_t GetLastCompleteCrystalId(int32_t shards) const;               // -1 while there is none
    Shared<CrystalDataModel> GetCurrentCrystalData(int32_t shards) const; // none after the last
    int32_t GetViewCrystalShardNum(int32_t shards) const;                 // those of the current crystal

private:
    struct Progress {
        int32_t LastId = -1;
        int32_t ShardsLeft = 0;
    };
    Progress Complete(int32_t shards) const;

    Dict<int32_t, Shared<CrystalDataModel>> _crystalDataDic;

    DESCRIBED(MasterQuestMemoryStoryData);
};
