/*
 * Wraps the regular expressions of ICU, which work on UTF-16. Regex compiles its pattern once;
 * each search converts the text to code units and runs a Walk, which steps through the matches on
 * its own clone. Positions from ICU are offsets into those units, so a search keeps them in a
 * local variable until its Walk is done.
 */
#include "engine/text/Regex.h"

#include "engine/values/Error.h"

#include <unicode/uregex.h>

namespace engine {

namespace {

struct Closer {
    void operator()(URegularExpression* expression) const { uregex_close(expression); }
};
using Expression = std::unique_ptr<URegularExpression, Closer>;

// Far more than any of our patterns needs. Limits the time that a malicious text can take.
constexpr int32_t MostSteps = 1000;

// Warnings of ICU don't count as failures and pass.
void Check(UErrorCode error, const char* what) {
    if (U_FAILURE(error)) ThrowError(ErrorKind::Format, std::string(what) + ": " + u_errorName(error));
}

// Matches a pattern against one text. The code units must outlive it.
class Walk {
public:
    // An ICU expression holds the text and position of its search, so working on a clone leaves
    // the compiled pattern unchanged. ICU functions do nothing once the error is set, so one check
    // after all the calls is enough.
    Walk(const URegularExpression* pattern, const std::u16string& units) {
        UErrorCode error = U_ZERO_ERROR;
        m_Expression.reset(uregex_clone(pattern, &error));
        uregex_setTimeLimit(m_Expression.get(), MostSteps, &error);
        uregex_setText(m_Expression.get(), units.data(), static_cast<int32_t>(units.size()), &error);
        Check(error, "a regular expression failed");
    }

    // Continues after the previous match, or at the start of the text on the first call. Running
    // out of time shows up here as an error and throws.
    bool Next() {
        UErrorCode error = U_ZERO_ERROR;
        const bool found = uregex_findNext(m_Expression.get(), &error);
        Check(error, "a regular expression failed");
        return found;
    }
    // Group 0, the whole match, is not counted, which is why Match loops up to and including this
    // number.
    int GroupCount() const {
        UErrorCode error = U_ZERO_ERROR;
        return uregex_groupCount(m_Expression.get(), &error);
    }
    // Needs the same units that the constructor got, and a successful Next() before it. ICU
    // reports -1 as the start of a group that took no part.
    Text Group(const std::u16string& units, int group) const {
        UErrorCode error = U_ZERO_ERROR;
        const int32_t start = uregex_start(m_Expression.get(), group, &error);
        const int32_t end = uregex_end(m_Expression.get(), group, &error);
        return start < 0 ? Text() : Text::FromUnits(std::u16string_view(units).substr(start, end - start));
    }
    URegularExpression* Get() const { return m_Expression.get(); }

private:
    Expression m_Expression;
};

} // namespace

// Defined here so that the header doesn't depend on ICU.
struct Regex::Pattern {
    Expression Compiled;
};

Regex::Regex(std::string_view pattern, bool ignoreCase) : m_Pattern(std::make_unique<Pattern>()) {
    const std::u16string units = Text(pattern).Units();
    UErrorCode error = U_ZERO_ERROR;
    // With UREGEX_UNIX_LINES only a line feed ends a line, for "^" and "$" as well as for ".".
    m_Pattern->Compiled.reset(uregex_open(units.data(), static_cast<int32_t>(units.size()),
                                          UREGEX_UNIX_LINES | (ignoreCase ? UREGEX_CASE_INSENSITIVE : 0), nullptr,
                                          &error));
    Check(error, "a malformed regular expression");
}

// The destructor and the move must be defined where Pattern is complete, because unique_ptr
// deletes it. A Regex that was moved from has no pattern and must not be searched.
Regex::~Regex() = default;
Regex::Regex(Regex&&) noexcept = default;

bool Regex::IsMatch(std::string_view text) const {
    const std::u16string units = Text(text).Units();
    return Walk(m_Pattern->Compiled.get(), units).Next();
}

List<Text> Regex::Match(std::string_view text) const {
    const std::u16string units = Text(text).Units();
    Walk walk(m_Pattern->Compiled.get(), units);
    List<Text> groups = List<Text>::Empty();
    if (walk.Next())
        for (int group = 0; group <= walk.GroupCount(); ++group) groups.Add(walk.Group(units, group));
    return groups;
}

// An unknown name is an ICU error, but an expected one, so it gives -1 instead of throwing.
int Regex::GroupNumber(std::string_view name) const {
    UErrorCode error = U_ZERO_ERROR;
    const int number =
        uregex_groupNumberFromCName(m_Pattern->Compiled.get(), name.data(), static_cast<int32_t>(name.size()), &error);
    return U_FAILURE(error) ? -1 : number;
}

List<Text> Regex::Matches(std::string_view text) const {
    const std::u16string units = Text(text).Units();
    Walk walk(m_Pattern->Compiled.get(), units);
    List<Text> found = List<Text>::Empty();
    while (walk.Next()) found.Add(walk.Group(units, 0));
    return found;
}

Text Regex::Replace(std::string_view text, std::string_view with) const {
    const std::u16string units = Text(text).Units(), replacement = Text(with).Units();
    const Walk walk(m_Pattern->Compiled.get(), units);
    // The size is a guess. If it is too small, ICU reports the length it needs, and the second
    // round starts over with a buffer of that size. An exact fit leaves no room for a terminator,
    // which is only a warning.
    std::u16string result(units.size() + 64, u'\0');
    for (;;) {
        UErrorCode error = U_ZERO_ERROR;
        const int32_t length =
            uregex_replaceAll(walk.Get(), replacement.data(), static_cast<int32_t>(replacement.size()), result.data(),
                              static_cast<int32_t>(result.size()), &error);
        if (error == U_BUFFER_OVERFLOW_ERROR) {
            result.resize(length);
            continue;
        }
        Check(error, "a regular expression failed");
        result.resize(length);
        return Text::FromUnits(result);
    }
}

Text Regex::Escape(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        // Blanks and "#" matter when a pattern allows comments, and "-" matters inside brackets.
        // Comparing single bytes is enough, because UTF-8 uses no ASCII bytes within longer
        // characters.
        if (std::string_view("\\*+?|{}[]()^$.# \t\n\r\f\v-").find(c) != std::string_view::npos) escaped += '\\';
        escaped += c;
    }
    return Text(std::move(escaped));
}

} // namespace engine
