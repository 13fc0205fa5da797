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

// Push messages, and reminders that the desktop shows later. Here no push message comes.
class Notifications : public Service<Notifications> {
public:
    // Tells whether push messages can come. The token follows by OnToken.
    virtual void Start(Callback<bool> started) { AnswerLater(started, true); }
    Callback<Text> OnToken;
    Callback<Text> OnMessage;

    // Takes the place of one with the same id.
    virtual void Schedule(Reminder reminder);
    virtual void Cancel(int32_t id);
    virtual void CancelAll() { m_Scheduled.Clear(); }
    const List<Reminder>& Scheduled() const { return m_Scheduled; }
    // Each turn of the frame loop does it, also while the game stands still.
    void ShowDue();
    // When the program ends, the desktop sees to the rest, until the next start takes them back. Not every desktop can.
    void HandOver();
    static void TakeBack();

private:
    List<Reminder> m_Scheduled;
};

} // namespace engine
