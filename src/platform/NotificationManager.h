#pragma once

#include "core/SceneSingleton.h"

// What the device tells the player while the game is away: reminders of the game's own, which are made when it goes and
// taken back when it comes, and push messages, whose token the server gets with each log-in.
class NotificationManager : public SceneSingleton<NotificationManager> {
public:
    // Does nothing when the player does not let the game notify. Messages with the same id replace each other.
    static void scheduleNotification(int32_t id, const Text& message, const Text& title, int32_t seconds,
                                     const Text& largeIcon);

    // Empty until the device has once been given one.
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
