#pragma once

#include "core/SceneSingleton.h"

// Notifications of the device while the game is in the background. Reminders are scheduled when the game goes to the
// background, and cancelled when it comes back. For push messages, the server gets the device's token with each log-in.
class NotificationManager : public SceneSingleton<NotificationManager> {
public:
    // Schedules a notification. Does nothing if the player doesn't allow notifications. A notification replaces an
    // earlier one with the same id.
    static void scheduleNotification(int32_t id, const Text& message, const Text& title, int32_t seconds,
                                     const Text& largeIcon);

    // Returns the token for push messages, or an empty text if the device has never got one.
    static Text NotificationToken();

    void OnStart() override;
    void OnPause(bool paused) override { SetAway(paused); }
    void OnFocus(bool focused) override { SetAway(!focused); }
    void OnQuit() override { SetAway(true); }

private:
    void SetAway(bool isAway);

    bool mIsPaused = false;
    DESCRIBED(NotificationManager);
};
