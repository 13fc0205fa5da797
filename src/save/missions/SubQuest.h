#pragma once

#include "design/missions/SubQuestData.h"
#include "save/SaveSection.h"

struct RestorePresentData;

namespace Data::User {

// How far the player is with the chains of stages that the island's sections open, and with the tours. The chains are
// known by their section, tours by their set. Unless a method says so, nothing here saves; callers save the section.
class SubQuest : public SaveSection {
public:
    struct UnitPerIndex {
        bool IsNew = false; // not looked at yet
        bool IsSawIntroductionStory = false;
        bool IsSawStartStory = false;
        int32_t StageIndex = 0;
        int32_t StagePlayCount = 0; // of that stage
        bool StageClear = false;    // won in this run; not stored
        DESCRIBED(UnitPerIndex);
    };
    struct UnitPerSection {
        int32_t Index = 0; // of the set in the section's chain
        Shared<User::SubQuest::UnitPerIndex> UnitPerIndex = New<User::SubQuest::UnitPerIndex>();

        void AfterRead();
        DESCRIBED(UnitPerSection);
    };
    struct UnitPerMaterialTour {
        bool IsNew = false;
        int32_t StageIndex = 0;
        int32_t StagePlayCount = 0;
        int32_t LimitPlayCount = 0;   // plays left
        int64_t LimitRecoverTime = 0; // when there are new ones, in Unix seconds
        DESCRIBED(UnitPerMaterialTour);
    };

    DateTime NextTicketRecoveryTime; // kept for the file alone
    Dict<int32_t, Shared<UnitPerSection>> ClearedInfos = Dict<int32_t, Shared<UnitPerSection>>::Empty();
    Dict<int32_t, Shared<UnitPerMaterialTour>> MaterialTourClearedInfos =
        Dict<int32_t, Shared<UnitPerMaterialTour>>::Empty();

    int32_t EndStoryId = 0; // of a chain that has been played to its end, until the home has told it

    // The player has yet to be told of this new section or tour. Not stored.
    bool mSubQuestAddNoticeRequest = false;
    int32_t mSubQuestAddNoticeSetId = 0;

    Shared<UnitPerSection> GetUnitPerSection(int32_t sectionId) const { return ClearedInfos.Get(sectionId); }
    Shared<UnitPerMaterialTour> GetUnitPerMaterialTour(int32_t setId) const {
        return MaterialTourClearedInfos.Get(setId);
    }

    // These save the section, and answer whether there was something to do.
    bool RegisterClearedInfo(int32_t sectionId);
    bool DeregisterClearedInfo(int32_t sectionId);
    bool RegisterMaterialTourClearedInfo(const Shared<SubQuestData::Set>& set);
    // Once a run: opens what the island's progress has opened by now.
    void RecheckReleaseSubquestMewkin();
    void ClearMaterialTourInfo() { MaterialTourClearedInfos.Clear(); }

    // Has the home play the introduction of a new sub-quest, if it is free to.
    void RegisterCallbackIntroductionStory();

    bool IsReleased(int32_t id) const;
    bool IsOpen(int32_t id) const; // released, and there is something to play
    int32_t GetNumOpened() const;

    bool IsMaterial(int32_t id) const { return IsSubQuestType(id, SubQuestData::Set::SubQuestType::MaterialTour); }
    bool IsMonster(int32_t id) const { return IsSubQuestType(id, SubQuestData::Set::SubQuestType::MonsterTour); }
    bool IsLimited(int32_t id) const { return IsSubQuestType(id, SubQuestData::Set::SubQuestType::LimitedTour); }
    bool IsSubQuestType(int32_t id, SubQuestData::Set::SubQuestType type) const;
    int32_t GetSubQuestSortNum(int32_t id) const;

    void SetNextStageData(int32_t id); // after a win

    void SetIsSawStartStory(int32_t sectionId);
    bool IsSawStartStory(int32_t sectionId) const;
    void SetIsNew(int32_t sectionId); // no longer, like the next
    bool IsNew(int32_t sectionId) const;
    void SetIsNewMaterialTour(int32_t setId);
    bool IsNewMaterialTour(int32_t setId) const;

    int32_t GetMaterialTourLimitCount(int32_t setId) const;      // plays left today
    int64_t GetMaterialTourLimitRecoverSec(int32_t setId) const; // until there are new ones, -1 for none
    void SubQuestLimitedCountSub(int32_t setId);
    void SubQuestLimitedCountRecover(); // saves the section when a tour has got new ones
    void BringBackRecoverTimes();       // when the clock was corrected

    void RestoreCleardInfo(const RestorePresentData& data);

    void AfterRead();

private:
    void PlayNext(UnitPerSection& unit, int32_t sectionId);

    bool m_IsReleaseRechecked = false;
    DESCRIBED(SubQuest);
};

} // namespace Data::User
