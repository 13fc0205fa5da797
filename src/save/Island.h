#pragma once

#include "save/SaveSection.h"

struct VisitorInfo;

namespace Data::User {

// How far the player has restored the island, and who lives there. Nothing here saves; callers save the section.
// Steps are those of the IslandData: an id counts them, and a key names them in other tables.
class Island : public SaveSection {
public:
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

        void AfterRead();
        DESCRIBED(InfoPerIsland);
    };

    // The chosen design of each building of a section, by its place there.
    struct ChoiceInfo {
        Dict<int32_t, int32_t> ChoiceInfoDic = Dict<int32_t, int32_t>::Empty();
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

    Shared<InfoPerIsland> GetInfoPerIsland(int32_t islandId) const { return InfoPerIslandDic.Get(islandId); }
    Shared<InfoPerIsland> GetInfoPerIslandSelected() const { return GetInfoPerIsland(SelectId); }
    int32_t GetProgressNow() const { return GetInfoPerIslandSelected()->Progress; }
    int32_t GetProgressNext() const { return GetProgressNow() + 1; }

    // Of the player's first island, or of the one that the player visits.
    bool IsPassedProgressId(int32_t id) const;
    bool IsPassedProgressKey(const Text& key) const;

    void AfterRead();

private:
    DESCRIBED(Island);
};

} // namespace Data::User
