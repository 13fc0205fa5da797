/*
 * Replaces or limits values from other players' games in place.
 */
#include "server/records/FromPlayers.h"

#include "core/StringUtils.h"

namespace tavro_App_API {

void CleanUpName(Text& name) {
    // An absent name stays absent, so it can still be told from an empty one.
    if (!name.IsAbsent()) name = StringUtils::CleanPlayerName(name);
}

void CleanUpJson(Text& json) {
    constexpr size_t Longest = 4000;
    // JSON that is cut off can't be parsed, so a text that is too long is dropped as a whole: a
    // size of 4000 is kept, 4001 gives an empty text.
    if (json.Size() > Longest) json = "";
}

void CleanUpNumber(int32_t& number) { number = std::max(number, 0); }

} // namespace tavro_App_API
