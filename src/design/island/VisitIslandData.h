#pragma once

#include "design/stories/ChoiceInfo.h"
#include "save/island/Island.h"

// A player's island as visitors see it. It is exchanged between players as JSON.
struct VisitIslandData {
    template <class V>
    using Map = Dict<int32_t, V>;

    int32_t Progress = 0;
    Text MissionKeyword = "";
    List<int32_t> ProgressList = List<int32_t>::Empty(); // completed steps
    int32_t PurrletCapacity = 0;
    List<Data::User::Island::PurrletData> PurrletDataList = List<Data::User::Island::PurrletData>::Empty();
    JsonDictionary<int32_t, int32_t> SelectionPerProgerssDic = New<Map<int32_t>>(Map<int32_t>::Empty());
    JsonDictionary<int32_t, ChoiceInfo> ChoiceInfoPerSectionDic = New<Map<ChoiceInfo>>(Map<ChoiceInfo>::Empty());
    List<int32_t> PossessionMewkinIdList = List<int32_t>::Empty();
    List<int32_t> PossessionIdList = List<int32_t>::Empty(); // the player's creatures

    static VisitIslandData OfPlayer(); // the current island of the player
    // Returns null if the text is invalid. An impossible number of companions is reduced.
    static Shared<VisitIslandData> FromJson(const Text& json);

    bool IsPossesionMewkin(int32_t id) const { return PossessionMewkinIdList.Contains(id); }
    bool IsPossesionEnvironment(int32_t id) const { return PossessionIdList.Contains(id); }
    DESCRIBED(VisitIslandData);
};
