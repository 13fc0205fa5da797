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

// Preferences that keep a hash of each linked account, and the names of the links.
inline constexpr std::string_view ACCOUNT_SAVEKEY_ORVANE = "OrvaneID_Hash", ACCOUNT_LINKNAME_ORVANE = "Orvane";
inline constexpr std::string_view ACCOUNT_SAVEKEY_FACEBOOK = "FacebookID_Hash", ACCOUNT_LINKNAME_FACEBOOK = "Facebook";
inline constexpr std::string_view ACCOUNT_SAVEKEY_GOOGLE = "GoogleID_Hash", ACCOUNT_LINKNAME_GOOGLE = "Google";
inline constexpr std::string_view ACCOUNT_SAVEKEY_APPLE = "AppleID_Hash", ACCOUNT_LINKNAME_APPLE = "Apple";

} // namespace Define::Migrate
