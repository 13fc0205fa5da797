#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Links to the player's accounts at other services, and transfers of the save between devices.
namespace Define::Migrate {

ENUM(AccountType, int32_t, None, Orvane, Facebook, Google, Apple);
ENUM(Mode, int32_t, PREPARE, MIGRATE, BACKUP, UNLINK, APPRESTORED);

// The summary of a save that the player sees before it replaces the current one.
struct MigrateDataInfo {
    Text UserName;
    Text SupportID;
    int32_t PlayTime = 0;
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    int32_t CurrencyCount = 0;
    int32_t DictionaryCount = 0;
};

inline constexpr int32_t SUPPORTID_LENGTH = 12, PASSCODE_LENGTH = 16, FRIENDCODE_LENGTH = 10;

// Data of each AccountType: the server's name for the link, and the preference that holds a hash of the linked account.
struct Account {
    std::string_view LinkName, SaveKey;
};
inline constexpr Account Accounts[] = {{"", ""},
                                       {"Orvane", "OrvaneID_Hash"},
                                       {"Facebook", "FacebookID_Hash"},
                                       {"Google", "GoogleID_Hash"},
                                       {"Apple", "AppleID_Hash"}};

// The preference that is set after the player has asked to delete the account, until the server confirms it.
inline constexpr std::string_view DeletionKey = "AccountDeletion";

// Returns true if, as far as this device knows, the save is linked to an account at another service.
bool HasAccount();

// Deletes all preferences about accounts. Called when another save takes the place of the previous one on this device.
void ForgetAccount();

} // namespace Define::Migrate
