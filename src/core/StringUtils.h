#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/values/Vector3.h"

namespace StringUtils {

// Works like Format, but returns an empty text if the format is malformed or has more placeholders than values. For
// localized texts.
Text SafeFormatAll(const Text& str, std::initializer_list<FormatArgument> args);
template <class... Values>
Text SafeFormat(const Text& str, const Values&... args) {
    return SafeFormatAll(str, {FormatArgument(args)...});
}

// Returns the text, or an empty one instead of null.
Text NullTest(const Text& str);
Text LineFeedBeforeParenthesis(const Text& str);
void CheckPlural(int num, Text& str);

int TryParse_Int(const Text& str, int defaultvalue);
float TryParse_Float(const Text& str, float defaultvalue);
// Reads "(1.5, 2, 3)", with or without brackets. Missing or malformed numbers become 0.
Vector3 TryParse_Vector3(const Text& input);
Vector2 TryParse_Vector2(const Text& input);

// Extracts the values at the placeholders of a format: "x=1,y=2" with the format "x={0},y={1}" gives "1" and "2". Each
// placeholder matches as much as it can. If the text doesn't fit the format, the first two return false, and ParseExact
// throws.
bool TryParseExact(const Text& data, const Text& format, List<Text>& values, bool ignoreCase);
bool TryExtract(const Text& data, const Text& format, List<Text>& values);
List<Text> ParseExact(const Text& data, const Text& format, bool ignoreCase = false);

// Returns the width of a player's text: half-width characters count 1, others 2, and those beyond 16 bits 4. With
// ignorewidth, returns the number of UTF-16 units.
int GetStringLength(const Text& value, bool ignorewidth);
// Also returns the width, but here only printable ASCII characters and half-width katakana count 1. All others count 2.
int GetStringLength2(const Text& value);
// True if the text has only half- or full-width blanks.
bool CheckBlankString(const Text& value);
bool HasBlankCharInString(const Text& value);

// These remove or replace the characters that aren't allowed in players' names: emoji, most symbols, and letters with
// combining marks.
Text RemoveEmoji(const Text& aOrg);
Text ReplaceEmojiToAsterisk(const Text& aOrg);
Text ReplaceEmoji(const Text& aOrg, char16_t aSubstitute);
// Removes tags and angle brackets.
Text RemoveTag(const Text& aOrg);
// Removes all that a player's name may not contain, and shortens it to the space that it has on the screen. Also used
// for names received from other players, whose game may have been modified.
Text CleanPlayerName(const Text& typed);

// Returns the name of the avatar table: the built-in one until all resources have been downloaded.
Text GetAvatarAssetDataKeyName();
Text GetBgmKeyAsString(int keyId);
// Returns the text key of one of 30 random names, for players who don't choose a name.
Text GetRandomNameKey();
// Returns "3rd" or "3位".
Text GetRankText(int rank);
Text ToDigitSeparator(int value);

// Normalizes a code that the player has typed or pasted: upper case, without blanks, and at most this long.
Text CleanCode(const Text& typed, int length = 100);

// Returns the text for the period of an event or sale. The times are Unix seconds.
Text GetPeriodTimeText(int64_t startTime, int64_t endTime, bool toLocal);
// Returns the text key for such a period.
Text GetPeriodTimeText(bool toLocal);
// Returns the text that tells when something was last updated.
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
