#pragma once

#include "design/missions/SubQuestData.h"
#include "save/SaveSection.h"

struct RestorePresentData;

namespace Data::User {

// The player's progress in sub-quests: chains of stages, which sections of the island unlock, and tours. Chains are
// identified by their section, tours by their set. Nothing here saves unless a comment says so; callers save the
// section.
class SubQuest : public SaveSection {
public:
    struct UnitPerIndex {
        bool IsNew = false; // not seen yet
        bool IsSawIntroductionStory = false;
        bool IsSawStartStory = false;
        int32_t StageIndex = 0;
        int32_t StagePlayCount = 0; // for the current stage
        bool StageClear = false;    // won since the game started; not stored
        DESCRIBED(UnitPerIndex);
    };
    struct UnitPerSection {
        int32_t Index = 0; // the current set of the section's chain
        Shared<User::SubQuest::UnitPerIndex> UnitPerIndex = New<User::SubQuest::UnitPerIndex>();

        void AfterRead();
        DESCRIBED(UnitPerSection);
    };
    struct UnitPerMaterialTour {
        bool IsNew = false;
        int32_t StageIndex = 0;
        int32_t StagePlayCount = 0;
        int32_t LimitPlayCount = 0;   // remaining plays
        int64_t LimitRecoverTime = 0; // when the plays are refilled, in Unix seconds
        DESCRIBED(UnitPerMaterialTour);
    };

    DateTime NextTicketRecoveryTime; // unused, but part of the stored form
    Dict<int32_t, Shared<UnitPerSection>> ClearedInfos = Dict<int32_t, Shared<UnitPerSection>>::Empty();
    Dict<int32_t, Shared<UnitPerMaterialTour>> MaterialTourClearedInfos =
        Dict<int32_t, Shared<UnitPerMaterialTour>>::Empty();

    int32_t EndStoryId = 0; // the story with which a chain has ended, until the home has shown it

    // The player must be told about this new section or tour. Not stored.
    bool mSubQuestAddNoticeRequest = false;
    int32_t mSubQuestAddNoticeSetId = 0;

    Shared<UnitPerSection> GetUnitPerSection(int32_t sectionId) const { return ClearedInfos.Get(sectionId); }
    Shared<UnitPerMaterialTour> GetUnitPerMaterialTour(int32_t setId) const {
        return MaterialTourClearedInfos.Get(setId);
    }

    // These save the section. They return whether anything has changed.
    bool RegisterClearedInfo(int32_t sectionId);
    bool DeregisterClearedInfo(int32_t sectionId);
    bool RegisterMaterialTourClearedInfo(const Shared<SubQuestData::Set>& set);
    // Unlocks the chains that the island's progress allows. Only does so once per start of the game.
    void RecheckReleaseSubquestMewkin();
    void ClearMaterialTourInfo() { MaterialTourClearedInfos.Clear(); }

    // Lets the home play the introduction of a new sub-quest, if it can do so now.
    void RegisterCallbackIntroductionStory();

    bool IsReleased(int32_t id) const;
    bool IsOpen(int32_t id) const; // released, and there is a stage to play
    int32_t GetNumOpened() const;

    bool IsMaterial(int32_t id) const { return IsSubQuestType(id, SubQuestData::Set::SubQuestType::MaterialTour); }
    bool IsMonster(int32_t id) const { return IsSubQuestType(id, SubQuestData::Set::SubQuestType::MonsterTour); }
    bool IsLimited(int32_t id) const { return IsSubQuestType(id, SubQuestData::Set::SubQuestType::LimitedTour); }
    bool IsSubQuestType(int32_t id, SubQuestData::Set::SubQuestType type) const;
    int32_t GetSubQuestSortNum(int32_t id) const;

    void SetNextStageData(int32_t id); // call it after a win; the end of a chain gives its reward

    void SetIsSawStartStory(int32_t sectionId);
    bool IsSawStartStory(int32_t sectionId) const;
    void SetIsNew(int32_t sectionId); // marks it as seen, like SetIsNewMaterialTour
    bool IsNew(int32_t sectionId) const;
    void SetIsNewMaterialTour(int32_t setId);
    bool IsNewMaterialTour(int32_t setId) const;

    int32_t GetMaterialTourLimitCount(int32_t setId) const; // remaining plays today
    // Seconds until the plays are refilled; -1 if there is no such tour.
    int64_t GetMaterialTourLimitRecoverSec(int32_t setId) const;
    void SubQuestLimitedCountSub(int32_t setId);
    void SubQuestLimitedCountRecover(); // refills the plays if it is time, and then saves the section
    void BringBackRecoverTimes();       // call it when the clock was corrected

    void RestoreCleardInfo(const RestorePresentData& data);

    void AfterRead();

private:
    void PlayNext(UnitPerSection& unit, int32_t sectionId);

    bool m_IsReleaseRechecked = false;
    DESCRIBED(SubQuest);
};

} // namespace Data::User
