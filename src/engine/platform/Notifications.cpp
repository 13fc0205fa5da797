#include "engine/platform/Notifications.h"

#include "engine/platform/Desktop.h"

#include <chrono>

namespace engine {

namespace {

// Goes on while the game's time stands still.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

} // namespace

void Notifications::Schedule(Reminder reminder) {
    Cancel(reminder.Id);
    reminder.DueAt = Now() + reminder.Seconds;
    m_Scheduled.Add(std::move(reminder));
}

void Notifications::Cancel(int32_t id) {
    m_Scheduled.RemoveIf([&](const Reminder& reminder) { return reminder.Id == id; });
}

void Notifications::ShowDue() {
    if (m_Scheduled.IsEmpty()) return;
    const double now = Now();
    m_Scheduled.RemoveIf([now](const Reminder& reminder) {
        if (reminder.DueAt > now) return false;
        Desktop::Get().Notify(reminder.Title, reminder.Message);
        return true;
    });
}

} // namespace engine
