/*
 * Holds the progress that the server hands back, as plain data for other code to copy into the
 * save; SubQuest::RestoreCleardInfo does so for the sub-quests. Each kind of progress has its own
 * struct, and RestorePresentData gathers them, single parts through Shared pointers and repeated
 * parts as lists. Structs with a JsonDictionary fill it in both on construction and in AfterRead.
 */
#pragma once

#include "core/containers/JsonDictionary.h"
#include "design/stories/ChoiceInfo.h"

// JSON with which the server restores a player's lost progress. Parts that don't change are left out.
struct RestorePresentData {
    struct NormalQuest {
        int32_t StageId = 0; // the number of the last won stage
        DESCRIBED(NormalQuest);
    };
    struct MasterQuest {
        int32_t StageId = 0;
        DESCRIBED(MasterQuest);
    };
    struct Island {
        int32_t Progress = 0;
        List<int32_t> ProgressList = List<int32_t>::Empty();
        List<Text> KeyList = List<Text>::Empty();
        int32_t IslandGrowthLv = 0;
        int32_t PurrletCapacity = 0;

        // Covers lists that reading has left missing. No constructor has to call it, because the
        // initialisers above already give a fresh Island empty lists.
        void AfterRead();
        DESCRIBED(Island);
    };
    struct IslandBuilding {
        JsonDictionary<int32_t, ChoiceInfo> ChoiceInfoPerSectionDic;
        List<int32_t> BuildingItemList = List<int32_t>::Empty();

        // The dictionary has no initialiser of its own, unlike the list, so this call provides its
        // map even in an object that was never read from JSON.
        IslandBuilding() { AfterRead(); }
        void AfterRead();
        DESCRIBED(IslandBuilding);
    };
    struct SubQuest {
        // RestoreCleardInfo takes these five members apart by position. Swapping two of the bools
        // here would still compile, but would mix them up in the save.
        struct UnitPerIndex {
            bool IsNew = false;
            bool IsSawIntroductionStory = false;
            bool IsSawStartStory = false;
            int32_t StageIndex = 0;
            int32_t StagePlayCount = 0;
            DESCRIBED(UnitPerIndex);
        };
        struct UnitPerSection {
            int32_t Index = 0;
            // Held by value, so a section always has one and needs no null check. The type is
            // qualified because the member has the same name.
            SubQuest::UnitPerIndex UnitPerIndex;
            DESCRIBED(UnitPerSection);
        };

        JsonDictionary<int32_t, UnitPerSection> ClearedInfos; // by section id

        SubQuest() { AfterRead(); }
        void AfterRead();
        DESCRIBED(SubQuest);
    };
    struct PictBookReward {
        int32_t ClearNum = 0;
        DESCRIBED(PictBookReward);
    };
    struct Mewkin {
        int32_t Id = 0;
        DESCRIBED(Mewkin);
    };
    struct EnvironmentBiology {
        int32_t Id = 0;
        DESCRIBED(EnvironmentBiology);
    };
    struct PrivacyOption {
        Text Category;
        int32_t Version = 0;
        bool Agree = false;
        DESCRIBED(PrivacyOption);
    };
    struct Option {
        bool UseBgm = false;
        bool UseSE = false;
        bool UseVibration = false;
        bool UsePuzzleDirection = false;
        bool IsEnergySaving = false;
        DESCRIBED(Option);
    };
    ENUM(TutorialType, int32_t, Puzzle, Island);
    struct Tutorial {
        TutorialType Type{};
        int32_t Id = 0; // the id of its flag
        DESCRIBED(Tutorial);
    };
    struct SeasonPassES {
        Text ScheduleId;
        int32_t EventId = 0;
        bool IsTicket = false;
        int32_t TokenNum = 0;
        int32_t PassLevel = 0;
        int32_t StageIndex = 0;
        int32_t StageDisplayID = 0;
        List<int32_t> TicketRewardReceiveDataList = List<int32_t>::Empty();
        List<int32_t> FreeRewardReceiveDataList = List<int32_t>::Empty();
        DESCRIBED(SeasonPassES);
    };
    struct Bingo {
        Text ScheduleId;
        int32_t EventId = 0;
        int32_t BingoNum = 0;
        int32_t TicketNum = 0;
        int32_t StageIndex = 0;
        int32_t StageDisplayID = 0;
        List<int32_t> RewardReceiveDataList = List<int32_t>::Empty();
        DESCRIBED(Bingo);
    };
    struct RirePower {
        int32_t LargestEverFriendNum = 0;
        DESCRIBED(RirePower);
    };

    // A null pointer means that the part was left out, which differs from a part whose fields are
    // all 0 or false. Check it before use.
    Shared<NormalQuest> NormalQuestData;
    Shared<MasterQuest> MasterQuestData;
    Shared<Island> IslandData;
    Shared<IslandBuilding> IslandBuildingData;
    Shared<SubQuest> SubQuestData;
    List<PictBookReward> PictBookRewardData;
    List<Mewkin> MewkinData;
    List<EnvironmentBiology> EnvironmentBiologyData;
    List<PrivacyOption> PrivacyOptionData;
    Shared<Option> OptionData;
    List<Tutorial> TutorialData;
    List<SeasonPassES> SeasonPassESData;
    List<Bingo> BingoData;
    Shared<RirePower> RirePowerData;
    DESCRIBED(RestorePresentData);
};
