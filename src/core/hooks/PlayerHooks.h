#pragma once

#include "core/Language.h"
#include "core/hooks/Hook.h"

namespace Define::LocalSettingFlag {
enum class Id : int32_t;
}
namespace Define::OtherFlag {
enum class Id : int32_t;
}

// What the player's save knows.
namespace PlayerHooks {

// Until there is a save there are music, effects and vibration.
bool OptionWithoutSave(Define::LocalSettingFlag::Id flag);

inline Hook<bool(Define::OtherFlag::Id flag)> OtherFlag;
inline Hook<bool(Define::LocalSettingFlag::Id flag)> Option{OptionWithoutSave};
// The player's choice of a language, none while there is no save or no choice; SaveLanguage stores a new one.
inline Hook<Nullable<LANGUAGE>()> PlayerLanguage;
inline Hook<void(LANGUAGE language)> SaveLanguage;
// The id for the support team may be absent; the country's code is empty while it is not known.
inline Hook<Text()> SupportId;
inline Hook<Text()> UserName{[] { return Text(""); }};
inline Hook<Text()> CountryCode{[] { return Text(""); }};

} // namespace PlayerHooks
