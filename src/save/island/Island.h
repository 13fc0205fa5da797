#pragma once

#include "save/SaveSection.h"

struct VisitorInfo;

namespace Data::User {

// How far the player has restored the island, and who lives there. Nothing here saves; callers save the section. The
// steps are defined in IslandData: each has an id, which is its number, and a key, which other tables use.
class Island : public SaveSection {
public:
    static constexpr int32_t MaxPurrletCapacity = 200;

    // A companion that lives on the island.
    struct PurrletData {
        int64_t CreateId = 0;
        int32_t MewkinId = 0;
        Text Name = "";
        DESCRIBED(PurrletData);
    };

    struct InfoPerIsland {
        int32_t Progress = 0; // the id of the current step
        Text MissionKeyword = "";
        List<int32_t> ProgressList = List<int32_t>::Empty(); // passed steps, in the order in which they were passed
        List<Text> KeyList = List<Text>::Empty();
        // When each step was passed, in Unix seconds.
        Dict<int32_t, int64_t> ProgressClearTimeDict = Dict<int32_t, int64_t>::Empty();
        List<int32_t> ClearedSectionList = List<int32_t>::Empty();
        int32_t IslandGrowthLv = 0;
        int32_t PurrletCapacity = 0;
        List<Shared<PurrletData>> PurrletDataList = List<Shared<PurrletData>>::Empty();

        // These add a passed step. If it was passed already, only its time is updated.
        void AddProgressId(int32_t id);
        void AddProgressKey(const Text& key);
        void AddProgress(int32_t id, const Text& key);
        void RevertProgress(int32_t id, const Text& key); // removes a passed step, but keeps its time
        void RevertClearedSection(int32_t sectionId) { ClearedSectionList.Remove(sectionId); }

        void AddPurreletCapacity(int32_t num) { SetPurreletCapacity(int64_t{PurrletCapacity} + num); }
        void SetPurreletCapacity(int64_t num); // limited to MaxPurrletCapacity
        void CheckAndUpdatePurrletCapacity();  // sets it to what the passed steps allow

        void AfterRead();
        DESCRIBED(InfoPerIsland);
    };

    // The chosen design of each building in a section, by the building's place.
    struct ChoiceInfo {
        Dict<int32_t, int32_t> ChoiceInfoDic = Dict<int32_t, int32_t>::Empty();
        void AfterRead();
        DESCRIBED(ChoiceInfo);
    };

    // Something on the island that gives an item when it is tapped. Times are Unix seconds.
    struct TapEventData {
        int64_t Id = 0;
        int64_t TapTime = 0;
        int64_t NextTapTime = 0;
        int32_t ItemId = 0;
        int32_t ItemNum = 0;
        int32_t Rare = 0;
        DESCRIBED(TapEventData);
    };

    // The steps that the last one has unlocked, and which the island shows one after another. It clears each flag when
    // it starts to show them.
    struct ReleasedSteps {
        bool IsForceStory = false; // the current step has a story
        bool IsReleaseNextSection = false;
        bool IsReleaseDrubbo = false;
        bool IsForceProgress = false;
        bool IsForceMirel = false;
        List<int32_t> ProgressReleaseNextSectionList = List<int32_t>::Empty();
        List<int32_t> ProgressReleaseDrubboList = List<int32_t>::Empty();
        List<int32_t> ProgressForceProgressList = List<int32_t>::Empty();
        List<int32_t> ProgressForceMirelProgressList = List<int32_t>::Empty();
    };

    Island();

    int32_t UnlockId = 0;
    int32_t SelectId = 0; // the current island
    int32_t CreatePurrletId = 0;
    float IslandHour = 10; // the time on the island's own clock
    double IslandHourLastCheckSecond;
    int64_t FoodingLastTime;
    DateTime LastPutMeIsland;
    Dict<int32_t, Shared<InfoPerIsland>> InfoPerIslandDic = Dict<int32_t, Shared<InfoPerIsland>>::Empty();
    Dict<int32_t, int32_t> SelectionPerProgerssDic = Dict<int32_t, int32_t>::Empty();
    Dict<int32_t, Shared<ChoiceInfo>> ChoiceInfoPerSectionDic = Dict<int32_t, Shared<ChoiceInfo>>::Empty();
    List<int32_t> TapEventClearedList = List<int32_t>::Empty();
    List<Shared<TapEventData>> TapEventDataList = List<Shared<TapEventData>>::Empty();
    Dict<Text, Shared<VisitorInfo>> FriendVisitorInfoDic = Dict<Text, Shared<VisitorInfo>>::Empty();
    ReleasedSteps Released; // not stored

    Shared<InfoPerIsland> GetInfoPerIsland(int32_t islandId) const { return InfoPerIslandDic.Get(islandId); }
    Shared<InfoPerIsland> GetInfoPerIslandSelected() const { return GetInfoPerIsland(SelectId); }
    int32_t GetProgressNow() const { return GetInfoPerIslandSelected()->Progress; }
    int32_t GetProgressNext() const { return GetProgressNow() + 1; }

    // These check the player's first island, or the friend's island during a visit.
    bool IsPassedProgressId(int32_t id) const;
    bool IsPassedProgressKey(const Text& key) const;
    bool IsPassedProgressIdFriend(int32_t id) const;
    bool IsClearTimeAfterCheckTime(int32_t id, int64_t time) const; // always checks the player's own island

    // Passes a step, and all steps that it unlocks. With isVersionUp the current step stays the same while a section is
    // being restored. Unknown steps are ignored.
    void SetProgress(int32_t islandId, int32_t id, bool isVersionUp);
    void RevertProgress(int32_t islandId, int32_t id);
    // These return a step that opens a section and can be done now, or -1. The first method also finds steps that an
    // update has added.
    int32_t CheckIslandReleaseByVersionUp() const { return FindNextSection(false); }
    int32_t CheckIslandRelease() const { return FindNextSection(true); }

    void SetPurrlet(int32_t islandId, const List<Shared<PurrletData>>& companions);

    // These set and return the chosen design of a building; -1 for none. During a visit the friend's design is
    // returned.
    void SetSelectionPerSectionDic(int32_t sectionId, int32_t place, int32_t design);
    int32_t GetSelectionPerSectionDic(int32_t sectionId, int32_t place) const;
    bool IsMirelBuildingIncludeDic() const; // true if there is one of the heroine's buildings

    void SetClearTapEvent(int32_t id);
    bool IsClearTapEvent(int32_t id) const { return TapEventClearedList.Contains(id); }
    bool IsTapEvent(int32_t id) const { return FindTapEvent(id) != nullptr; }
    void SetTapEvent(const Shared<TapEventData>& data); // does nothing if there is one with this id
    void ChangeTapEvent(const Shared<TapEventData>& data);
    bool CheckTapEventGetTime(int32_t id) const; // true if it can be tapped now
    int64_t GetTapEventRecoverTime(int32_t id) const;
    int64_t GetTapEventTapTime(int32_t id) const;
    int64_t GetTapEventRecoverSec(int32_t id) const; // seconds until it can be tapped again
    int32_t GetTapEventItemID(int32_t id) const;     // -1 for none, like the count
    int32_t GetTapEventItemCount(int32_t id) const;
    int32_t GetTapEventItemRare(int32_t id) const;

    void AfterRead();

private:
    int32_t FindNextSection(bool isFirstOnly) const;
    const TapEventData* FindTapEvent(int32_t id) const;

    DESCRIBED(Island);
};

} // namespace Data::User
