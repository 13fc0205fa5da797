#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

struct Reminder {
    int32_t Id = 0;
    Text Title;
    Text Message;
    int32_t Seconds = 0; // from now
    Text Icon;
    double DueAt = 0; // set when it is scheduled
};

// Push messages, and reminders that the desktop shows later. This base class never receives push messages.
class Notifications : public Service<Notifications> {
public:
    // The callback tells whether push messages are available. The token follows by OnToken.
    virtual void Start(Callback<bool> started) { AnswerLater(started, true); }
    Callback<Text> OnToken;
    Callback<Text> OnMessage;

    // Schedules a reminder. It replaces the one with the same id.
    virtual void Schedule(Reminder reminder);
    virtual void Cancel(int32_t id);
    virtual void CancelAll() { m_Scheduled.Clear(); }
    const List<Reminder>& Scheduled() const { return m_Scheduled; }
    // Shows the reminders that are due. Called by the frame loop, also while the game is paused.
    void ShowDue();
    // Hands all reminders over to the desktop when the program ends; the next start cancels them there by TakeBack. Not
    // every desktop supports that.
    void HandOver();
    static void TakeBack();

private:
    List<Reminder> m_Scheduled;
};

} // namespace engine
