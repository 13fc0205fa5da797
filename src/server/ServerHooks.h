#pragma once

#include "core/Prelude.h"

// How a failed call is answered.
ENUM(FailedDialogType, int32_t, None = 0, ReLogin = 100, Retry = 101, MuteLogin = 102, VersionUp = 800,
     Maintenance = 801, Reboot = 900);

// What the calls to the server ask of the game around them. The main object sets these; the answers until then do no
// harm.
struct ServerHooks {
    // The name of the game's state, for the table of network errors.
    std::function<Text()> GameState;
    // A dialog about a failed connection waits for the player.
    std::function<bool()> IsErrorDialogOpen;
    // Must end in one of the two. Without it the caller gets the failure.
    std::function<void(FailedDialogType type, int32_t retryCount, const Text& message, std::function<void()> retry,
                       std::function<void()> restart)>
        ShowErrorDialog;
    // Back to the title, whatever the game is doing.
    std::function<void()> RestartGame;
    // The session had ended in the middle of the game. What the server has told before may not hold any more.
    std::function<void()> HasLoggedInAgain;
    // The analytics that a log-in carries, as JSON.
    std::function<Text(int32_t loginType)> LoginLog;
    std::function<void()> LogDevice; // once a day
    std::function<Text()> NotificationToken;
    // The store is at work on a purchase.
    std::function<bool()> IsStoreConnecting;

    ServerHooks();
};

ServerHooks& GetServerHooks();
