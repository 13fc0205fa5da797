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
    int64_t DailyReceivedOn = 0; // a day of the game
    int32_t DaysAway = 0;        // before the latest return
    DESCRIBED(Account);
};

// Of this player, or of a friend code that may not exist.
Account GetAccount(const Store& data, const Text& player);
// The player is here today, also when the day has begun while he played.
Account CountDay(Store& data, const Text& player, int64_t now);
tavro_App_API::UserInfoResponse GetProfile(const Store& data, const Text& player);
bool HasAccount(const Store& data, const Text& player);
// Ends the one that the player has had. Whoever still comes with that one is refused with this code, by which the game
// knows what to say.
void StartSession(Store& data, const Text& player, const Text& session, const Text& device);
inline constexpr int32_t PlayedElsewhere = 42;
bool IsReplaced(const Store& data, const Text& session);
// Refuses a friend code that nobody has.
void MustExist(const Store& data, const Text& player);

// A profile as one of the records in which others see it.
template <class Record>
Record DescribePlayer(const tavro_App_API::UserInfoResponse& from) {
    Record to;
    to.FriendID = from.FriendID;
    to.Name = from.Name;
    to.MewkinData = from.MewkinData;
    if constexpr (requires { to.MasterRankingRibbonID; }) {
        to.MasterRankingRibbonID = from.MasterRankingRibbonID;
        to.MasterRankingRibbonLimitedAt = from.MasterRankingRibbonLimitedAt;
    }
    if constexpr (requires { to.AppVersion; }) to.AppVersion = from.AppVersion;
    if constexpr (requires { to.Level; }) to.Level = from.Level;
    if constexpr (requires { to.RirePower; }) to.RirePower = from.RirePower;
    if constexpr (requires { to.LastLogin; }) to.LastLogin = from.LastLogin;
    if constexpr (requires { to.ExtraItemList; }) to.ExtraItemList = from.ExtraItemList;
    return to;
}
