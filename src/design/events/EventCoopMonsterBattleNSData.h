#pragma once

#include "design/events/EventCoopMonsterBattleESData.h"

// The same battle without stages of its own: those of the city count.
struct EventCoopMonsterBattleNSData : EventCoopMonsterBattleESData {
    void AfterRead() { StageDataList = List<Shared<StageDataModel>>::Empty(); }
    DESCRIBED(EventCoopMonsterBattleNSData);
};
