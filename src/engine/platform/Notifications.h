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
};

// Push messages, and reminders that the device shows later. Here no push message comes, and reminders are only listed.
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

private:
    List<Reminder> m_Scheduled;
};

} // namespace engine
