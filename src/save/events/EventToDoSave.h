#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The missions of an event. It ends at BufferedAt.
class EventToDoSave : public IEventSave {
public:
    void UpdateSchedule(const tavro_App_API::Schedule& schedule) override;

private:
    DESCRIBED(EventToDoSave);
};

} // namespace Data::User
