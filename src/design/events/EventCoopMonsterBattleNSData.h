#pragma once

#include "design/events/EventCoopMonsterBattleESData.h"

// The same event without stages of its own: the tokens come from normal stages.
struct EventCoopMonsterBattleNSData : EventCoopMonsterBattleESData {
    void AfterRead() { StageDataList = List<Shared<StageDataModel>>::Empty(); }
    DESCRIBED(EventCoopMonsterBattleNSData);
};
