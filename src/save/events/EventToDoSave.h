#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// Missions of an event. It has no end but BufferedAt.
class EventToDoSave : public IEventSave {
public:
    void UpdateSchedule(const tavro_App_API::Schedule& schedule) override;

private:
    DESCRIBED(EventToDoSave);
};

} // namespace Data::User
