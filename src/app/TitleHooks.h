#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

// How a damaged save has ended. Only the player can give it up.
ENUM(SaveRecovery, int32_t, Failed, Restored, GivenUp);

// What the title asks of the features around it. The main object connects those that are there. Until then each answers
// "nothing there": a callback that is dropped counts as no, or as the end.
struct TitleHooks {
    // The save: its upgrades, what the server gives back, and what can be done about a damaged one.
    std::function<void(const Callback<>&done)> ConvertSaveToV2000, ConvertSaveToV2120;
    std::function<void(const Text& data, const Callback<bool>& restored)> RestoreData;
    std::function<void(const Callback<SaveRecovery>& ended)> RecoverSave;
    // The save came with the backup of a device; then the player is asked to take the account over.
    std::function<bool()> IsAppRestored;
    std::function<void(const Callback<bool>& moved)> MoveRestoredApp;
    // A move of the account is under way.
    std::function<bool()> IsMigrating;

    // What the server has planned: fetches it anew, and then puts in force what is due now.
    std::function<void(const Callback<>& answered)> FetchSchedules;
    std::function<void()> UpdateSchedules;
    std::function<bool()> HasEmergencyNotice, MustShowEmergencyNotice;
    std::function<void(const Callback<>& closed)> ShowNotices;
    std::function<void()> ShowBanners;

    // Sales of the shop: none while the game is offline, and those that are on when it is not.
    std::function<void()> ForgetSales, ListSales;

    std::function<void(int32_t itemId, int32_t taken, int32_t before)> LogConfiscated;
    std::function<void(const Text& data)> LogRestored;

    TitleHooks();
};

TitleHooks& GetTitleHooks();
