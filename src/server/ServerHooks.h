#pragma once

#include "core/hooks/Hook.h"

// How a failed request is handled.
ENUM(FailedDialogType, int32_t, None = 0, ReLogin = 100, Retry = 101, MuteLogin = 102, VersionUp = 800,
     Maintenance = 801, Reboot = 900);

// Calls from the requests to other parts of the game.
namespace ServerHooks {

// Returns the name of the current game state, for the table of network errors.
inline Hook<Text()> GameState{[] { return Text("Title"); }};
// True while a dialog about a connection error is open.
inline Hook<bool()> IsErrorDialogOpen;
// Shows a dialog, which must call either retry or restart. If this hook isn't connected, the caller gets the failure.
inline Hook<void(FailedDialogType type, int32_t retryCount, const Text& message, std::function<void()> retry,
                 std::function<void()> restart)>
    ShowErrorDialog;
// Restarts the game from the title.
inline Hook<void()> RestartGame;
// Called after the session has expired during the game and the player has been logged in again. What the server has
// sent before may be outdated.
inline Hook<void()> HasLoggedInAgain;
// Returns the analytics data that are sent with a log-in, as JSON.
inline Hook<Text(int32_t loginType)> LoginLog{[](int32_t) { return Text("{}"); }};
inline Hook<void()> LogDevice; // once a day
inline Hook<Text()> NotificationToken{[] { return Text(""); }};
inline Hook<bool()> IsStoreConnecting; // true while the store hasn't responded to a request

} // namespace ServerHooks
