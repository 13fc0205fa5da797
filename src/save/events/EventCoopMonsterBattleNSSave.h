#pragma once

#include "save/events/EventCoopMonsterBattleESSave.h"

namespace Data::User {

// The battle that is played on the city's stages and the master quest.
class EventCoopMonsterBattleNSSave : public EventCoopMonsterBattleESSave {
public:
    bool ShowRewardBox = false; // after the next stage won

    Shared<EventCoopMonsterBattleESData> getMaster() const override;
    int32_t GetPuzzlePlayCount() const; // of the stage being played

private:
    DESCRIBED(EventCoopMonsterBattleNSSave);
};

} // namespace Data::User
