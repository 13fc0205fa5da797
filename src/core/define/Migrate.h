#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Links to the player's other accounts, and moves of the save between devices.
namespace Define::Migrate {

ENUM(AccountType, int32_t, None, Orvane, Facebook, Google, Apple);
ENUM(Mode, int32_t, PREPARE, MIGRATE, BACKUP, UNLINK, APPRESTORED);

// What the player is shown of a save before it replaces the present one.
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

// By AccountType: what the server calls the link, and the preference that keeps a digest of the account that is linked.
struct Account {
    std::string_view LinkName, SaveKey;
};
inline constexpr Account Accounts[] = {{"", ""},
                                       {"Orvane", "OrvaneID_Hash"},
                                       {"Facebook", "FacebookID_Hash"},
                                       {"Google", "GoogleID_Hash"},
                                       {"Apple", "AppleID_Hash"}};

// The preference that is set while the server has not answered the player's wish to delete the account.
inline constexpr std::string_view DeletionKey = "AccountDeletion";

// Drops what the preferences say of the account that another game had on this device.
void ForgetAccount();

} // namespace Define::Migrate
