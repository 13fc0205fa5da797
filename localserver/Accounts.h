#pragma once

#include "Call.h"
#include "server/records/FriendRecords.h"

// What the server knows of a player besides what the game sends it.
struct Account {
    Text FriendID, Uuid, SupportID, InvitationCode;
    bool IsConfirmed = false; // the game has taken over that the account is new
    int32_t LoginDays = 0;
    int64_t LastLoginDay = 0;
    int32_t DailyDayReceived = 0;
    int32_t BeginnerDay = 0; // received
    DESCRIBED(Account);
};

// Of this player, or of a friend code that may not exist.
Account GetAccount(const Store& data, const Text& player);
tavro_App_API::UserInfoResponse GetProfile(const Store& data, const Text& player);
// Ends the one that the player has had.
void StartSession(Store& data, const Text& player, const Text& session, const Text& device);
// Refuses a friend code that nobody has.
void MustExist(const Store& data, const Text& player);
