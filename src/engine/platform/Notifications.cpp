#include "engine/platform/Notifications.h"

#include "engine/frame/Time.h"
#include "engine/platform/Desktop.h"

namespace engine {

void Notifications::Schedule(Reminder reminder) {
    Cancel(reminder.Id);
    reminder.DueAt = Time::RealSeconds() + reminder.Seconds;
    m_Scheduled.Add(std::move(reminder));
}

void Notifications::Cancel(int32_t id) {
    m_Scheduled.RemoveIf([&](const Reminder& reminder) { return reminder.Id == id; });
}

void Notifications::ShowDue() {
    if (m_Scheduled.IsEmpty()) return;
    const double now = Time::RealSeconds(); // goes on while the computer sleeps
    m_Scheduled.RemoveIf([now](const Reminder& reminder) {
        if (reminder.DueAt > now) return false;
        Desktop::Get().Notify(reminder.Title, reminder.Message);
        return true;
    });
}

} // namespace engine
