#pragma once

#include "core/Prelude.h"

namespace tavro_App_API {

// These clean data about other players. Their game may have been modified and send anything, such as very long names or
// negative levels. The records about players call these functions when they are read, so that no other code must check
// them.
//     void VisitorInfo::AfterRead() { CleanUp(*this); }
void CleanUpName(Text& name);
void CleanUpJson(Text& json); // for companions' looks and activities, which are short
void CleanUpNumber(int32_t& number);

template <class Record>
void CleanUp(Record& player) {
    if constexpr (requires { player.Name; }) CleanUpName(player.Name);
    if constexpr (requires { player.FriendName; }) CleanUpName(player.FriendName);
    if constexpr (requires { player.MewkinData; }) CleanUpJson(player.MewkinData);
    if constexpr (requires { player.ActivityData; }) CleanUpJson(player.ActivityData);
    if constexpr (requires { player.Level; }) CleanUpNumber(player.Level);
    if constexpr (requires { player.RirePower; }) CleanUpNumber(player.RirePower);
    if constexpr (requires { player.Score; }) CleanUpNumber(player.Score);
    if constexpr (requires { player.BuildingCount; }) CleanUpNumber(player.BuildingCount);
    if constexpr (requires { player.CostumeCount; }) CleanUpNumber(player.CostumeCount);
    if constexpr (requires { player.MasterQuestLevel; }) CleanUpNumber(player.MasterQuestLevel);
}

} // namespace tavro_App_API
