#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The power-up challenge: consecutive wins make the player stronger. Of the event's times only BufferedAt is stored, so
// ask its schedule whether it is running, not IsPlayEnable.
class EventPowerUpSave : public IEventSave {
public:
    int32_t mLevel = 0;
    int32_t mWinCount = 0; // at this level

    void UpdateSchedule(const tavro_App_API::Schedule& schedule) override;

private:
    DESCRIBED(EventPowerUpSave);
};

} // namespace Data::User
