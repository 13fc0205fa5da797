/*
 * Keeps reminders in a list while the program runs, and shows them once the real clock reaches
 * their due time. At the end, HandOver moves the rest to the desktop if it can show them later,
 * and TakeBack withdraws them there.
 */
#include "engine/platform/Notifications.h"

#include "engine/frame/Time.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Format.h"

#include <algorithm>
#include <ctime>

namespace engine {

void Notifications::Schedule(Reminder reminder) {
    // Keeps at most one reminder per id in the list.
    Cancel(reminder.Id);
    reminder.DueAt = Time::RealSeconds() + reminder.Seconds;
    m_Scheduled.Add(std::move(reminder));
}

void Notifications::Cancel(int32_t id) {
    m_Scheduled.RemoveIf([&](const Reminder& reminder) { return reminder.Id == id; });
}

void Notifications::ShowDue() {
    if (m_Scheduled.IsEmpty()) return;
    const double now = Time::RealSeconds(); // this clock also advances while the computer sleeps
    m_Scheduled.RemoveIf([now](const Reminder& reminder) {
        if (reminder.DueAt > now) return false;
        Desktop::Get().Notify(reminder.Title, reminder.Message);
        return true;
    });
}

void Notifications::HandOver() {
    constexpr double Soonest = 5; // a time that has passed when the desktop receives it would be ignored
    if (m_Scheduled.IsEmpty() || !Desktop::Get().CanNotifyLater()) return;
    const auto now = static_cast<int64_t>(std::time(nullptr));
    for (const Reminder& reminder : m_Scheduled) {
        // The seconds left are carried over to Unix time: 90.7 left at 1000 gives 1090, and a
        // reminder overdue by 3 gives 1005.
        const double left = std::max(reminder.DueAt - Time::RealSeconds(), Soonest);
        Desktop::Get().NotifyLater(ToText(reminder.Id), now + static_cast<int64_t>(left), reminder.Title,
                                   reminder.Message);
    }
    // Otherwise a later ShowDue could show them a second time.
    m_Scheduled.Clear();
}

void Notifications::TakeBack() {
    if (Desktop::Get().CanNotifyLater()) Desktop::Get().ForgetLaterNotifications();
}

} // namespace engine
