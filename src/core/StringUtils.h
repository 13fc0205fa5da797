#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/values/Vector3.h"

namespace StringUtils {

// As Format, but a malformed text or one with more places than values gives an empty text. For wordings.
Text SafeFormatAll(const Text& str, std::initializer_list<FormatArgument> args);
template <class... Values>
Text SafeFormat(const Text& str, const Values&... args) {
    return SafeFormatAll(str, {FormatArgument(args)...});
}

// Never absent.
Text NullTest(const Text& str);
Text LineFeedBeforeParenthesis(const Text& str);
void CheckPlural(int num, Text& str);

int TryParse_Int(const Text& str, int defaultvalue);
float TryParse_Float(const Text& str, float defaultvalue);
// "(1.5, 2, 3)", with or without brackets; a part that is missing or no number is 0.
Vector3 TryParse_Vector3(const Text& input);
Vector2 TryParse_Vector2(const Text& input);

// The texts in the places of a format: "x=1,y=2" by "x={0},y={1}" gives "1" and "2". Each takes as much as it can.
bool TryParseExact(const Text& data, const Text& format, List<Text>& values, bool ignoreCase);
bool TryExtract(const Text& data, const Text& format, List<Text>& values);
List<Text> ParseExact(const Text& data, const Text& format, bool ignoreCase = false);

// How long a player's text is: wide characters count 2, and those beyond 16 bits 4.
int GetStringLength(const Text& value, bool ignorewidth);
// Here these count 2 too, and letters with accents as well.
int GetStringLength2(const Text& value);
// Nothing but blanks, narrow or wide.
bool CheckBlankString(const Text& value);
bool HasBlankCharInString(const Text& value);

// Drops or replaces all that names of players may not hold: emoji, most symbols, and letters with combining marks.
Text RemoveEmoji(const Text& aOrg);
Text ReplaceEmojiToAsterisk(const Text& aOrg);
Text ReplaceEmoji(const Text& aOrg, char16_t aSubstitute);
// Leaves no tags and no angle brackets.
Text RemoveTag(const Text& aOrg);
// What a player's name may hold, cut to what fits where it is shown. Names of others are typed into games that may be
// changed, so they are cleaned as they arrive.
Text CleanPlayerName(const Text& typed);

// The table of avatars that this installation has: the built-in one until all has been downloaded.
Text GetAvatarAssetDataKeyName();
Text GetBgmKeyAsString(int keyId);
// The wording of one of 30 names for players who choose none.
Text GetRandomNameKey();
// "3rd" or "3位"
Text GetRankText(int rank);
Text ToDigitSeparator(int value);

// A code as the server knows it, however the player has typed or pasted it: capitals, no blanks, and no longer than
// that.
Text CleanCode(const Text& typed, int length = 100);

// The period of an event or sale, in Unix seconds.
Text GetPeriodTimeText(int64_t startTime, int64_t endTime, bool toLocal);
// The key of its wording.
Text GetPeriodTimeText(bool toLocal);
// When something was last changed.
Text GetUpdateTimeText(int64_t time, bool toLocal);

template <class Items, class Action>
void ForEach(const Items& items, Action action) {
    for (const auto& item : items) action(item);
}
template <class T>
Text ToString(const List<T>& list, const Text& sequenceSeparator) {
    List<Text> pieces = List<Text>::Empty();
    for (const T& item : list) pieces.Add(ToText(item));
    return Join(pieces, sequenceSeparator);
}
template <class K, class V>
Text ToString(const Dict<K, V>& dictionary, const Text& keyValueSeparator, const Text& sequenceSeparator) {
    List<Text> pieces = List<Text>::Empty();
    for (const auto& [key, value] : dictionary) pieces.Add(ToText(key) + keyValueSeparator + ToText(value));
    return Join(pieces, sequenceSeparator);
}

} // namespace StringUtils
