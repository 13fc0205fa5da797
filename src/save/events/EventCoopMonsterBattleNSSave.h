#pragma once

#include "save/events/EventCoopMonsterBattleESSave.h"

namespace Data::User {

// The monster battle that is played on the main stages and the master quest.
class EventCoopMonsterBattleNSSave : public EventCoopMonsterBattleESSave {
public:
    bool ShowRewardBox = false; // after the next won stage

    Shared<EventCoopMonsterBattleESData> getMaster() const override;
    int32_t GetPuzzlePlayCount() const; // for the current stage

private:
    DESCRIBED(EventCoopMonsterBattleNSSave);
};

} // namespace Data::User
