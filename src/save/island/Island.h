#pragma once

#include "save/SaveSection.h"

struct VisitorInfo;

namespace Data::User {

// How far the player has restored the island, and who lives there. Nothing here saves; callers save the section.
// Steps are those of the IslandData: an id counts them, and a key names them in other tables.
class Island : public SaveSection {
public:
    static constexpr int32_t MaxPurrletCapacity = 200;

    // A companion that has its place on the island.
    struct PurrletData {
        int64_t CreateId = 0;
        int32_t MewkinId = 0;
        Text Name = "";
        DESCRIBED(PurrletData);
    };

    struct InfoPerIsland {
        int32_t Progress = 0; // the step at which the island stands
        Text MissionKeyword = "";
        List<int32_t> ProgressList = List<int32_t>::Empty(); // passed steps, in the order in which they were
        List<Text> KeyList = List<Text>::Empty();
        Dict<int32_t, int64_t> ProgressClearTimeDict = Dict<int32_t, int64_t>::Empty(); // Unix seconds
        List<int32_t> ClearedSectionList = List<int32_t>::Empty();
        int32_t IslandGrowthLv = 0;
        int32_t PurrletCapacity = 0;
        List<Shared<PurrletData>> PurrletDataList = List<Shared<PurrletData>>::Empty();

        // A step counts once, but its time moves to now each time.
        void AddProgressId(int32_t id);
        void AddProgressKey(const Text& key);
        void AddProgress(int32_t id, const Text& key);
        void RevertProgress(int32_t id, const Text& key); // its time stays
        void RevertClearedSection(int32_t sectionId) { ClearedSectionList.Remove(sectionId); }

        void AddPurreletCapacity(int32_t num) { SetPurreletCapacity(int64_t{PurrletCapacity} + num); }
        void SetPurreletCapacity(int64_t num); // up to the maximum
        void CheckAndUpdatePurrletCapacity();  // to what the passed steps have made room for

        void AfterRead();
        DESCRIBED(InfoPerIsland);
    };

    // The chosen design of each building of a section, by its place there.
    struct ChoiceInfo {
        Dict<int32_t, int32_t> ChoiceInfoDic = Dict<int32_t, int32_t>::Empty();
        void AfterRead();
        DESCRIBED(ChoiceInfo);
    };

    // When a tap event can be tapped again, in Unix seconds, and what it will give.
    struct TapEventData {
        int64_t Id = 0;
        int64_t TapTime = 0;
        int64_t NextTapTime = 0;
        int32_t ItemId = 0;
        int32_t ItemNum = 0;
        int32_t Rare = 0;
        DESCRIBED(TapEventData);
    };

    // What a step has released, for the island to perform one after another. It clears each mark as it takes it up.
    struct ReleasedSteps {
        bool IsForceStory = false; // that of the step at which the island stands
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
    int32_t SelectId = 0; // of the island that the player sees
    int32_t CreatePurrletId = 0;
    float IslandHour = 10; // on the island's own clock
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

    // Of the player's first island, or of the one that the player visits.
    bool IsPassedProgressId(int32_t id) const;
    bool IsPassedProgressKey(const Text& key) const;
    bool IsPassedProgressIdFriend(int32_t id) const;
    bool IsClearTimeAfterCheckTime(int32_t id, int64_t time) const; // the player's own island, always

    // Marks the step as passed, with all that it releases. With isVersionUp the island stays where it is while a
    // section is being restored. Steps that the table lacks change nothing.
    void SetProgress(int32_t islandId, int32_t id, bool isVersionUp);
    void RevertProgress(int32_t islandId, int32_t id);
    // A step that opens a section, and that could be made now; -1 for none. The first one also finds those that an
    // update has added.
    int32_t CheckIslandReleaseByVersionUp() const { return FindNextSection(false); }
    int32_t CheckIslandRelease() const { return FindNextSection(true); }

    void SetPurrlet(int32_t islandId, const List<Shared<PurrletData>>& companions);

    // The chosen designs of buildings, -1 for none. Those of a friend's island during a visit.
    void SetSelectionPerSectionDic(int32_t sectionId, int32_t place, int32_t design);
    int32_t GetSelectionPerSectionDic(int32_t sectionId, int32_t place) const;
    bool IsMirelBuildingIncludeDic() const; // there is one of the heroine's

    void SetClearTapEvent(int32_t id);
    bool IsClearTapEvent(int32_t id) const { return TapEventClearedList.Contains(id); }
    bool IsTapEvent(int32_t id) const { return FindTapEvent(id) != nullptr; }
    void SetTapEvent(const Shared<TapEventData>& data); // if there is none yet
    void ChangeTapEvent(const Shared<TapEventData>& data);
    bool CheckTapEventGetTime(int32_t id) const; // it can be tapped
    int64_t GetTapEventRecoverTime(int32_t id) const;
    int64_t GetTapEventTapTime(int32_t id) const;
    int64_t GetTapEventRecoverSec(int32_t id) const; // until it can be tapped again
    int32_t GetTapEventItemID(int32_t id) const;     // -1 for none, like the next
    int32_t GetTapEventItemCount(int32_t id) const;
    int32_t GetTapEventItemRare(int32_t id) const;

    void AfterRead();

private:
    int32_t FindNextSection(bool isFirstOnly) const;
    const TapEventData* FindTapEvent(int32_t id) const;

    DESCRIBED(Island);
};

} // namespace Data::User
