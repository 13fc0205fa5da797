#pragma once

#include "core/Language.h"
#include "core/hooks/Hook.h"

namespace Define::LocalSettingFlag {
enum class Id : int32_t;
}
namespace Define::OtherFlag {
enum class Id : int32_t;
}

// Reads the player's save.
namespace PlayerHooks {

// Returns whether a setting is on before there is a save. That is true for music, sound effects and vibration.
bool OptionWithoutSave(Define::LocalSettingFlag::Id flag);

inline Hook<bool(Define::OtherFlag::Id flag)> OtherFlag;
inline Hook<bool(Define::LocalSettingFlag::Id flag)> Option{OptionWithoutSave};
// PlayerLanguage returns the language that the player has chosen, or nothing if there is no save or no choice.
// SaveLanguage stores a choice.
inline Hook<Nullable<LANGUAGE>()> PlayerLanguage;
inline Hook<void(LANGUAGE language)> SaveLanguage;
// SupportId is the player's id for the support team, and may be null. CountryCode is empty while it is unknown.
inline Hook<Text()> SupportId;
inline Hook<Text()> UserName{[] { return Text(""); }};
inline Hook<Text()> CountryCode{[] { return Text(""); }};

} // namespace PlayerHooks
