#pragma once

#include "core/hooks/Hook.h"

// How a failed call is answered.
ENUM(FailedDialogType, int32_t, None = 0, ReLogin = 100, Retry = 101, MuteLogin = 102, VersionUp = 800,
     Maintenance = 801, Reboot = 900);

// What the calls to the server ask of the game around them.
namespace ServerHooks {

// The name of the game's state, for the table of network errors.
inline Hook<Text()> GameState{[] { return Text("Title"); }};
// A dialog about a failed connection waits for the player.
inline Hook<bool()> IsErrorDialogOpen;
// Must end in one of the two. Without it the caller gets the failure.
inline Hook<void(FailedDialogType type, int32_t retryCount, const Text& message, std::function<void()> retry,
                 std::function<void()> restart)>
    ShowErrorDialog;
// Back to the title, whatever the game is doing.
inline Hook<void()> RestartGame;
// The session had ended in the middle of the game. What the server has told before may not hold any more.
inline Hook<void()> HasLoggedInAgain;
// The analytics that a log-in carries, as JSON.
inline Hook<Text(int32_t loginType)> LoginLog{[](int32_t) { return Text("{}"); }};
inline Hook<void()> LogDevice; // once a day
inline Hook<Text()> NotificationToken{[] { return Text(""); }};
inline Hook<bool()> IsStoreConnecting; // the store was asked, and has not answered

} // namespace ServerHooks
