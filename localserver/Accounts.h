#pragma once

#include "Call.h"
#include "server/records/FriendRecords.h"

// What the server stores about a player, besides what the game sends.
struct Account {
    Text FriendID, Uuid, SupportID, InvitationCode;
    bool IsConfirmed = false; // true once the game has confirmed that the account is new
    int32_t LoginDays = 0;
    int64_t LastLoginDay = 0;
    int32_t DailyDayReceived = 0;
    int64_t DailyReceivedOn = 0; // a game day, see GameDay
    int32_t DaysAway = 0;        // days without a log-in before the latest return
    DESCRIBED(Account);
};

// Returns the account of a player. The friend code may be unknown: then the record is empty.
Account GetAccount(const Store& data, const Text& player);
// Counts today as a day of playing. Called during play as well, since a new day may begin meanwhile.
Account CountDay(Store& data, const Text& player, int64_t now);
tavro_App_API::UserInfoResponse GetProfile(const Store& data, const Text& player);
bool HasAccount(const Store& data, const Text& player);
bool WasDeleted(const Store& data, const Text& player); // false for those who never had an account
// Replaces the player's session. Calls with the old one are refused from now on, with a code by which the game knows
// that another device has logged in.
void StartSession(Store& data, const Text& player, const Text& session, const Text& device);
inline constexpr int32_t PlayedElsewhere = 42;
bool IsReplaced(const Store& data, const Text& session);
// Refuses the call if no player has this friend code.
void MustExist(const Store& data, const Text& player);

// Copies a profile into one of the records in which other players see it.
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
