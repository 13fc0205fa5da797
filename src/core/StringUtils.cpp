/*
 * Cleans and measures text from players, parses values out of text, and builds text keys and
 * localized wording. CleanPlayerName and CleanCode share a path: RemoveEmoji filters the UTF-16
 * units by category and by MayStand, RemoveTag then strips markup, and only the result is limited
 * in width. The two limits measure differently, one with GetStringLength2 and the other with
 * CharUtil::IsHalfwidth. Texts about periods and updates turn Unix seconds into dates and fill a
 * wording from TextHooks.
 */
#include "core/StringUtils.h"

#include "core/CharUtil.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/PlayerHooks.h"
#include "core/hooks/TextHooks.h"
#include "engine/text/Characters.h"
#include "engine/text/Parse.h"
#include "engine/text/Regex.h"
#include "engine/values/Random.h"

namespace StringUtils {

namespace {

bool MayStand(char16_t c) {
    using namespace CharUtil;
    // The exclusion of letterlike symbols comes first, so it wins even if one of the permitted
    // groups also contains the character.
    return !IsLetterlikeSymbol(c) && (IsHiragana(c) || IsKatakana(c) || IsKanji(c) || IsNumber(c) || IsLatinLetter(c) ||
                                      IsAsciiPrintable(c) || IsHangul(c) || IsOtherPermission(c));
}

bool IsJapanese() { return TextHooks::Language() == LANGUAGE::JAPANESE; }

Text MonthWord(DateTime date) {
    return IsJapanese() ? ToText(date.Month()) : DateTimeUtil::AbbreviatedMonthName(date.Month());
}

} // namespace

Text SafeFormatAll(const Text& str, std::initializer_list<FormatArgument> args) {
    try {
        return FormatAll(str, args);
    } catch (const Error&) {
        return "";
    }
}

Text NullTest(const Text& str) { return str.IsAbsent() ? "" : str; }

Text LineFeedBeforeParenthesis(const Text& str) {
    // Only the first ASCII parenthesis counts: "Name(2)(3)" breaks once, before "(2)". A
    // full-width parenthesis isn't found.
    const size_t place = str.View().find('(');
    return place == std::string::npos ? str : Text(std::string(str.Str()).insert(place, "\n"));
}

void CheckPlural(int num, Text& str) {
    if (num > 1) str += "s";
}

int TryParse_Int(const Text& str, int defaultvalue) { return ParseOr(str, defaultvalue); }
float TryParse_Float(const Text& str, float defaultvalue) { return ParseOr(str, defaultvalue); }

Vector3 TryParse_Vector3(const Text& input) {
    constexpr std::string_view Frame = "() ";
    std::string_view bare = input;
    // If nothing but brackets and blanks is left, the search returns npos, and min limits the cut
    // to the whole text.
    bare.remove_prefix(std::min(bare.find_first_not_of(Frame), bare.size()));
    // For an empty rest, npos + 1 wraps around to 0, which gives an empty piece instead of an
    // invalid range.
    bare = bare.substr(0, bare.find_last_not_of(Frame) + 1);
    List<Text> pieces = Split(bare, ",");
    // Guarantees three pieces for the reads below. Further numbers are dropped, and "1,2" gets an
    // empty third piece, which parses as 0.
    pieces.Resize(3);
    return {TryParse_Float(pieces[0], 0), TryParse_Float(pieces[1], 0), TryParse_Float(pieces[2], 0)};
}
Vector2 TryParse_Vector2(const Text& input) { return Vector2(TryParse_Vector3(input)); }

bool TryParseExact(const Text& data, const Text& format, List<Text>& values, bool ignoreCase) {
    values = List<Text>::Empty();
    // Placeholders must be numbered from 0 without a gap, since the search stops at the first
    // number that is missing. In "{0}-{2}" only {0} is a placeholder, and {2} is matched as
    // literal text.
    List<Text> places;
    while (format.Contains(Format("{{{0}}}", places.Count()))) places.Add(Format("{{{0}}}", places.Count()));
    // A format without placeholders succeeds with no values, and the data isn't compared with it.
    if (places.IsEmpty()) return true;

    std::string pattern;
    List<int> numbers; // the placeholder of each group; if one is repeated, its last value counts
    // Consumes the format from the left, either one whole placeholder or one escaped byte at a
    // time. For "x={0}", the candidates "x={0}" and "={0}" aren't placeholders, so "x" and "=" are
    // escaped; then "{0}" matches and becomes a group. Without a closing brace, npos + 1 gives an
    // empty candidate, which isn't in the list.
    for (std::string_view rest = format; !rest.empty();) {
        const int number = places.IndexOf(rest.substr(0, rest.find('}') + 1));
        pattern += number < 0 ? Regex::Escape(rest.substr(0, 1)).View() : "(.*)";
        rest.remove_prefix(number < 0 ? 1 : places[number].Size());
        if (number >= 0) numbers.Add(number);
    }
    const List<Text> groups = Regex(pattern, ignoreCase).Match(data);
    if (groups.IsEmpty()) return false;
    values.Resize(places.Count());
    // Group 0 is the whole match, so the captures start at 1. For "{1}:{0}" numbers holds 1, 0,
    // and the first capture goes to values[1].
    for (int i = 0; i < numbers.Count(); ++i) values[numbers[i]] = groups[i + 1];
    return true;
}
bool TryExtract(const Text& data, const Text& format, List<Text>& values) {
    return TryParseExact(data, format, values, false);
}
List<Text> ParseExact(const Text& data, const Text& format, bool ignoreCase) {
    List<Text> values;
    if (!TryParseExact(data, format, values, ignoreCase))
        ThrowError(ErrorKind::Argument, "Format not compatible with value.");
    return values;
}

int GetStringLength(const Text& value, bool ignorewidth) {
    int length = 0;
    // The condition covers both operands of ||, so ignorewidth makes each unit count 1.
    for (const char16_t c : value.Units()) length += ignorewidth || CharUtil::IsHalfwidth(c) ? 1 : 2;
    return length;
}

int GetStringLength2(const Text& value) {
    int length = 0;
    for (const char16_t c : value.Units()) {
        const bool isHalf = (c >= 0x20 && c <= 0x7F) || CharUtil::IsHalfwidthKatakana(c);
        // Each half of a surrogate pair counts 1, so that the whole pair counts 2 like other wide
        // characters.
        length += isHalf || Category(c) == CharCategory::Surrogate ? 1 : 2;
    }
    return length;
}

Text CleanCode(const Text& typed, int length) {
    std::u16string code;
    for (const char16_t c : RemoveTag(RemoveEmoji(typed)).Units()) {
        // Skipped before the width is charged, so blanks and control characters don't use up the
        // limit.
        if (c <= u' ' || c == u'\u3000') continue;
        // The length serves as the remaining width. With 1 left, a wide character brings it to -1
        // and ends the code there, even if a narrow one follows.
        length -= CharUtil::IsHalfwidth(c) ? 1 : 2;
        if (length < 0) break;
        code += ToUpper(c);
    }
    return Text::FromUnits(code);
}

// An empty text also counts as blank, because the search finds nothing in it.
bool CheckBlankString(const Text& value) { return value.Units().find_first_not_of(u" \u3000") == std::u16string::npos; }
bool HasBlankCharInString(const Text& value) { return value.Contains(" ") || value.Contains("\u3000"); }

// The substitute 0 means removal, since ReplaceEmoji never writes a 0.
Text RemoveEmoji(const Text& aOrg) { return ReplaceEmoji(aOrg, 0); }
Text ReplaceEmojiToAsterisk(const Text& aOrg) { return ReplaceEmoji(aOrg, u'*'); }

Text ReplaceEmoji(const Text& aOrg, char16_t aSubstitute) {
    std::u16string kept;
    char16_t last = 0; // held back, since a combining mark after it turns it into a symbol
    // Writes the character held so far and holds the new one instead. Passing 0 only flushes.
    const auto next = [&](char16_t c) {
        if (last) kept += last;
        last = c;
    };
    for (const char16_t c : aOrg.Units()) {
        switch (Category(c)) {
            case CharCategory::NonSpacingMark:
            case CharCategory::EnclosingMark:
                // The mark itself is dropped and its base character replaced. The flush afterwards
                // means that a second mark finds nothing held: "1" followed by U+FE0F and U+20E3
                // becomes a single "*", not two.
                if (last) last = aSubstitute;
                next(0);
                break;
            case CharCategory::Surrogate:
                // The second half of a surrogate pair is replaced, the first is dropped. Marks after it don't matter.
                next(c >= 0xDC00 ? aSubstitute : 0);
                // Flushes the substitute at once, so that a following mark can't act on it.
                next(0);
                break;
            default: next(MayStand(c) ? c : aSubstitute);
        }
    }
    // Without this, the last character of the text would be lost.
    next(0);
    return Text::FromUnits(kept);
}

Text RemoveTag(const Text& aOrg) {
    const std::string& text = aOrg.Str();
    std::string kept;
    size_t end = 0; // the end of the current tag; kept, so that a text full of "<" is searched only once
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '<') {
            if (end <= i) end = text.find_first_of(">\n", i);
            // A tag must close on its own line. "a<b>c" gives "ac", but in "a<b" followed by a
            // line break only the bracket is dropped and the "b" stays.
            if (end != std::string::npos && text[end] == '>') i = end;
        } else if (text[i] != '>') {
            kept += text[i];
        }
    }
    return kept;
}

Text CleanPlayerName(const Text& typed) {
    constexpr int Longest = 24;    // half-width characters
    constexpr size_t Enough = 300; // limits the work, since a received name may be very long
    // RemoveEmoji drops all surrogates, including a half left by the slice, so the loop below can
    // remove single units without splitting a pair.
    std::u16string name = RemoveTag(RemoveEmoji(typed.Slice16(0, Enough))).Units();
    while (!name.empty() && GetStringLength2(Text::FromUnits(name)) > Longest) name.pop_back();
    return Text::FromUnits(name);
}

Text GetAvatarAssetDataKeyName() {
    return PlayerHooks::OtherFlag(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded) ? "Avatar"
                                                                                               : "BLTIN_Avatar";
}
// Pads to three digits: 7 gives "RC_BGM_007".
Text GetBgmKeyAsString(int keyId) { return Format("RC_BGM_{0:D3}", keyId); }
Text GetRandomNameKey() { return Format("USERNAME_{0:D6}", Random::Range(0, 30)); }

Text GetRankText(int rank) {
    const char* ending = IsJapanese() ? "位" : rank == 1 ? "st" : rank == 2 ? "nd" : rank == 3 ? "rd" : "th";
    return ToText(rank) + ending;
}
Text ToDigitSeparator(int value) { return ToText(value, "#,0"); }

Text GetPeriodTimeText(bool toLocal) { return toLocal ? "COMMON_INFO_PERIOD_TIME" : "COMMON_INFO_PERIOD_TIME_UTC"; }

Text GetPeriodTimeText(int64_t startTime, int64_t endTime, bool toLocal) {
    const DateTime start = DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(startTime), toLocal);
    const DateTime end = DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(endTime), toLocal);
    // Placeholders 0 to 4 of the wording take the start and 5 to 9 the end, each as year, month,
    // day, hour, minute. The same toLocal picks the wording and converts the times, so the two
    // agree.
    return Format(TextHooks::GetWording(GetPeriodTimeText(toLocal)), start.Year(), MonthWord(start), start.Day(),
                  start.Hour(), start.Minute(), end.Year(), MonthWord(end), end.Day(), end.Hour(), end.Minute());
}

Text GetUpdateTimeText(int64_t time, bool toLocal) {
    const DateTime date = DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(time), toLocal);
    return Format(TextHooks::GetWording(toLocal ? "COMMON_INFO_UPDATE_TIME" : "COMMON_INFO_UPDATE_TIME_UTC"),
                  date.Year(), MonthWord(date), date.Day(), date.Hour(), date.Minute());
}

} // namespace StringUtils
