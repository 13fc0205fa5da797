#pragma once

#include "design/stories/ChoiceInfo.h"
#include "save/island/Island.h"

// A player's island as others see it on a visit. It travels between players as JSON.
struct VisitIslandData {
    template <class V>
    using Map = Dict<int32_t, V>;

    int32_t Progress = 0;
    Text MissionKeyword = "";
    List<int32_t> ProgressList = List<int32_t>::Empty(); // passed steps
    int32_t PurrletCapacity = 0;
    List<Data::User::Island::PurrletData> PurrletDataList = List<Data::User::Island::PurrletData>::Empty();
    JsonDictionary<int32_t, int32_t> SelectionPerProgerssDic = New<Map<int32_t>>(Map<int32_t>::Empty());
    JsonDictionary<int32_t, ChoiceInfo> ChoiceInfoPerSectionDic = New<Map<ChoiceInfo>>(Map<ChoiceInfo>::Empty());
    List<int32_t> PossessionMewkinIdList = List<int32_t>::Empty();
    List<int32_t> PossessionIdList = List<int32_t>::Empty(); // creatures of the surroundings

    static VisitIslandData OfPlayer(); // as the save has it now
    // None for a text that describes no island. A number of companions that no island holds is cut.
    static Shared<VisitIslandData> FromJson(const Text& json);

    bool IsPossesionMewkin(int32_t id) const { return PossessionMewkinIdList.Contains(id); }
    bool IsPossesionEnvironment(int32_t id) const { return PossessionIdList.Contains(id); }
    DESCRIBED(VisitIslandData);
};
