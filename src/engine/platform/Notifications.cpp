#include "engine/platform/Notifications.h"

namespace engine {

void Notifications::Schedule(Reminder reminder) {
    Cancel(reminder.Id);
    m_Scheduled.Add(std::move(reminder));
}

void Notifications::Cancel(int32_t id) {
    m_Scheduled.RemoveIf([&](const Reminder& reminder) { return reminder.Id == id; });
}

} // namespace engine
