/*
 * Converts a styled text to glyphs in reading order and answers where its lines may break. The
 * constructor finds the text directions if needed, then cuts the text into runs of the same face,
 * span, script and direction, and each run is shaped by HarfBuzz or, without a face, replaced by
 * boxes. Line breaks come from ICU and are computed for the whole text when first asked for.
 * Glyphs, levels and breaks all refer to the text by code unit, which must not change after
 * construction.
 */
#include "engine/fonts/ShapedText.h"

#include "engine/fonts/Font.h"
#include "engine/fonts/FontFace.h"

#include <hb.h>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>
#include <algorithm>
#include <map>
#include <string_view>

namespace engine {

// Neighbouring characters that are shaped together.
struct ShapedText::Run {
    uint32_t Start;
    // The first code unit after the run; set only when the run is finished.
    uint32_t End;
    uint32_t Span;
    // Its Face is null if no font has the characters; they become boxes.
    Font::Match Face;
    hb_script_t Script;
    uint8_t Level;
};

namespace {

// Placing thousands of marks on one letter would take seconds.
constexpr uint32_t LongestRun = 500;

bool IsControl(char32_t c) { return c < 32 || c == 127 || c == 0x2028 || c == 0x2029; }
bool IsInvisible(char32_t c) {
    // U+00AD is the lowest code point with this property, so the comparison spares most Latin text
    // the lookup.
    return c >= 0xAD && u_hasBinaryProperty(static_cast<UChar32>(c), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}
bool IsMark(char32_t c) { return c >= 0x300 && U_GET_GC_MASK(static_cast<UChar32>(c)) & U_GC_M_MASK; }
bool IsHiragana(char16_t c) { return c >= 0x3041 && c <= 0x309F; }
bool IsKana(char16_t c) { return c >= 0x3041 && c <= 0x30FF; }
bool IsHan(char16_t c) { return c >= 0x4E00 && c <= 0x9FFF; }
bool IsHangul(char16_t c) { return c >= 0xAC00 && c <= 0xD7A3; }

// True for right-to-left letters and for marks that change the direction.
bool MayTurn(char16_t c) {
    // The last two ranges are leading surrogates, those of U+10800 to U+10FFF and U+1E800 to
    // U+1EFFF, so single code units can be tested without decoding. A hit only makes FindLevels
    // run, which determines the real directions.
    return (c >= 0x590 && c < 0x900) || (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFF00) ||
           (c >= 0x200E && c < 0x2010) || (c >= 0x202A && c < 0x202F) || (c >= 0x2066 && c < 0x206A) ||
           (c >= 0xD802 && c < 0xD804) || (c >= 0xD83A && c < 0xD83C);
}

} // namespace

ShapedText::ShapedText(StyledText text, const Font& font) : m_Text(std::move(text)) {
    const std::u16string& units = m_Text.Units;
    m_Glyphs.reserve(units.size());
    // Has to come before the loop, which starts a new run wherever the level changes.
    if (std::any_of(units.begin(), units.end(), MayTurn)) FindLevels();

    Run run{};
    // Ends the current run before this code unit and emits its glyphs. An empty run emits nothing,
    // so this may be called at any boundary.
    const auto finish = [&](uint32_t end) {
        run.End = end;
        if (run.End > run.Start) run.Face.Face ? Shape(run) : AddUnknown(run);
        run.Start = end;
    };
    const std::vector<StyledText::Span>& spans = m_Text.Spans;
    uint32_t span = 0;
    for (uint32_t at = 0; at < units.size();) {
        const uint32_t start = at;
        char32_t c;
        U16_NEXT(units.data(), at, units.size(), c);
        while (span + 1 < spans.size() && spans[span + 1].Start <= start) ++span;
        if (IsControl(c)) {
            // The glyphs before the control character must be added first to keep the reading
            // order. It gets a glyph of its own without a face and never reaches the shaper. A tab
            // is as wide as the font size of its span, the others have no width.
            finish(start);
            m_Glyphs.push_back({.Unit = start, .Span = span, .Advance = c == '\t' ? spans[span].Style.Scale : 0});
            run.Start = at;
            continue;
        }
        // The run is empty at the start of the text and after a control character; its other
        // values are then stale and must not be used.
        const bool isFirst = run.Start == start;
        Run next{start,
                 0,
                 span,
                 run.Face,
                 hb_unicode_script(hb_unicode_funcs_get_default(), c),
                 m_Levels.empty() ? uint8_t(0) : m_Levels[start]};
        const bool isCommon = next.Script == HB_SCRIPT_COMMON || next.Script == HB_SCRIPT_INHERITED;
        // Blanks and marks are shaped with the letters before them, and letters with the marks before them.
        if (!isFirst && isCommon) next.Script = run.Script;
        // In "(a" the bracket begins a run without a definite script, which becomes Latin with the
        // letter, so both stay together.
        if (!isFirst && run.Script == HB_SCRIPT_COMMON) run.Script = next.Script;
        // Looking up a blank, mark or joiner by itself could yield another face and tear it from
        // its letter. A new span always looks again, because it may be bold.
        const bool keepsFont = !isFirst && run.Face.Face && span == run.Span &&
                               (IsInvisible(c) || ((c == ' ' || IsMark(c)) && run.Face.Face->GlyphOf(c)));
        if (!keepsFont) next.Face = font.Find(c, spans[span].Style.IsBold);
        // If nothing differs, next is dropped and the run simply goes on, since its end isn't
        // stored yet.
        if (isFirst || start - run.Start >= LongestRun || next.Face.Face != run.Face.Face || next.Span != run.Span ||
            next.Script != run.Script || next.Level != run.Level) {
            finish(start);
            run = next;
        }
    }
    finish(static_cast<uint32_t>(units.size()));
}

void ShapedText::FindLevels() {
    const std::u16string& units = m_Text.Units;
    UErrorCode error = U_ZERO_ERROR;
    const int32_t size = static_cast<int32_t>(units.size());
    UBiDi* const order = ubidi_openSized(size, 0, &error);
    // The first character with a definite direction decides that of the paragraph; without one it
    // is left to right. ICU calls do nothing once error is set, so one check at the end is enough.
    // On failure m_Levels stays empty and everything runs from left to right.
    ubidi_setPara(order, units.data(), size, UBIDI_DEFAULT_LTR, nullptr, &error);
    if (const UBiDiLevel* levels = ubidi_getLevels(order, &error); U_SUCCESS(error))
        m_Levels.assign(levels, levels + size);
    ubidi_close(order);
}

void ShapedText::Shape(const Run& run) {
    static hb_buffer_t* const s_Buffer = hb_buffer_create();
    // Disables ligatures, because effects move single characters.
    static const hb_feature_t s_Features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, static_cast<unsigned>(-1)}};
    const bool isReversed = run.Level & 1;
    // The buffer is reused by all texts. Clearing it also resets direction and script, so these
    // are set again for each run.
    hb_buffer_clear_contents(s_Buffer);
    // Marks keep their own cluster instead of joining that of their letter, so each glyph leads
    // back to its own code unit.
    hb_buffer_set_cluster_level(s_Buffer, HB_BUFFER_CLUSTER_LEVEL_MONOTONE_CHARACTERS);
    hb_buffer_set_direction(s_Buffer, isReversed ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(s_Buffer, run.Script);
    // Passes the whole text with the range of the run, so that the shaper sees the neighbours,
    // which matter for joined scripts such as Arabic. Clusters are therefore indices into the
    // whole text, not into the run.
    hb_buffer_add_utf16(s_Buffer, reinterpret_cast<const uint16_t*>(m_Text.Units.data()),
                        static_cast<int>(m_Text.Units.size()), run.Start, static_cast<int>(run.End - run.Start));
    hb_shape(run.Face.Face->Shaper(), s_Buffer, s_Features, std::size(s_Features));

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(s_Buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(s_Buffer, &count);
    // Converts font units to units of the font size: an advance of half an em at scale 1.5 becomes
    // 0.75.
    const float unit = m_Text.Spans[run.Span].Style.Scale / FontFace::UnitsPerEm;
    for (unsigned i = 0; i < count; ++i) {
        // HarfBuzz returns right-to-left runs in visual order, from the left. Reading them
        // backwards restores the reading order: of three glyphs, the last comes first.
        const unsigned at = isReversed ? count - 1 - i : i;
        const hb_glyph_position_t& place = places[at];
        const uint32_t first = glyphs[at].cluster;
        const char16_t character = m_Text.Units[first];
        // After shaping, codepoint holds the index of the glyph in the face, no longer a
        // character.
        m_Glyphs.push_back(
            {run.Face.Face, glyphs[at].codepoint, first, run.Span, static_cast<float>(place.x_advance) * unit,
             Vector2(static_cast<float>(place.x_offset), static_cast<float>(place.y_offset)) * unit,
             character != ' ' && character != 0x3000 && character != 0xA0, run.Face.NeedsThickening, run.Level});
    }
}

void ShapedText::AddUnknown(const Run& run) {
    constexpr float BoxAdvance = 0.6f;
    const float scale = m_Text.Spans[run.Span].Style.Scale;
    for (uint32_t at = run.Start; at < run.End;) {
        const uint32_t start = at;
        char32_t c;
        U16_NEXT(m_Text.Units.data(), at, run.End, c);
        const bool isShown = !IsInvisible(c) && !u_isUWhiteSpace(static_cast<UChar32>(c));
        // At scale 2 a box takes 1.2 and a blank 0.6; invisible characters take nothing and draw
        // no box.
        m_Glyphs.push_back({.Unit = start,
                            .Span = run.Span,
                            .Advance = IsInvisible(c) ? 0 : (isShown ? BoxAdvance : BoxAdvance / 2) * scale,
                            .IsShown = isShown,
                            .Level = run.Level});
    }
}

bool ShapedText::EndsLine(uint32_t unit) const {
    const char16_t c = m_Text.Units[unit];
    // A carriage return isn't a line end, so "\r\n" ends only one line.
    return c == '\n' || c == 0x2028 || c == 0x2029;
}

bool ShapedText::CanBreakBefore(uint32_t unit) const {
    // The list has one more entry than the text, so it is empty only before the first use, even
    // for an empty text or after a failure.
    if (m_Breaks.empty()) m_Breaks = FindBreaks("ja@lb=strict");
    return m_Breaks[unit];
}

bool ShapedText::CanSplitBefore(uint32_t unit) const {
    const char16_t c = m_Text.Units[unit];
    // Keeps surrogate pairs whole, and marks and joiners with the character before them.
    return !U16_IS_TRAIL(c) && !IsMark(c) && !IsInvisible(c);
}

bool ShapedText::BeginsPhrase(uint32_t unit) const {
    if (m_Phrases.empty()) {
        // Any kana makes the whole text Japanese; otherwise it is divided into words by the
        // Chinese rules.
        const bool isJapanese = std::ranges::any_of(m_Text.Units, &IsKana);
        m_Phrases = isJapanese ? FindBreaks("ja@lb=strict;lw=phrase") : FindBreaks("zh", true);
        if (isJapanese) JoinVerbs();
    }
    // Boundaries of words also lie where a line must not break, such as before a full stop, so the
    // strict rules have to agree.
    return m_Phrases[unit] && CanBreakBefore(unit);
}

// The line-breaking rules treat the ending of some verbs as a separate phrase, and split words written in kana. This
// joins them again.
void ShapedText::JoinVerbs() const {
    static constexpr std::u16string_view Endings[] = {u"たんだ", u"たよ！", u"たよ。", u"たね！", u"たね。", u"たら",
                                                      u"た！",   u"た。",   u"ている", u"ていま", u"てる",   u"てみ",
                                                      u"てね",   u"ちゃう", u"ちゃっ", u"ちゃだ", u"ちゃ！", u"ちゃ。"};
    static constexpr std::u16string_view Words[] = {
        u"あたため", u"うずまき", u"えらん",   u"おれさま",       u"かかげ",   u"がんば", u"かんたん",
        u"くださ",   u"くわし",   u"こうげき", u"さいきん",       u"さいしょ", u"さそっ", u"しおり",
        u"しきもの", u"しつれい", u"じぶん",   u"しゅつげん",     u"たおれ",   u"たたい", u"たたか",
        u"だれか",   u"はじま",   u"ばくだん", u"はくしょ",       u"はんぶん", u"ひみつ", u"ほうだい",
        u"むこう",   u"むずか",   u"ようふく", u"恥ずかしがりや", u"手伝"};
    const std::u16string_view units = m_Text.Units;
    const auto standsAt = [&](size_t at) {
        return [=](std::u16string_view word) { return units.substr(at).starts_with(word); };
    };
    for (size_t at = 0; at < units.size(); ++at) {
        const auto word = std::ranges::find_if(Words, standsAt(at));
        if (word == std::end(Words)) continue;
        // The positions within the word, without its start: for a word of three characters at 4,
        // these are 5 and 6.
        const auto inside = m_Phrases.begin() + static_cast<std::ptrdiff_t>(at) + 1;
        const auto end = inside + static_cast<std::ptrdiff_t>(word->size()) - 1;
        // A word that isn't split stays as it is, without forcing a phrase to begin at its start.
        if (std::find(inside, end, true) == end) continue;
        std::fill(inside, end, false);
        m_Phrases[at] = true;
    }
    for (size_t at = 1; at < units.size(); ++at) {
        const char16_t before = units[at - 1];
        const bool isEnding = IsKana(before) && std::ranges::any_of(Endings, standsAt(at));
        const bool isPolite = before == u'お' && m_Phrases[at]; // an honorific prefix belongs to the following word
        // After a particle, the break moves from behind the prefix to before it: in 私のお店 it goes
        // from 店 to お. That position has already been visited, so the loop doesn't clear it again.
        if (isPolite && at > 1 && std::u16string_view(u"がでとにのはへも").find(units[at - 2]) != units.npos)
            m_Phrases[at - 1] = true;
        // Hiragana after a kanji stays with it, be it an ending as in 食べ or a particle as in 私の.
        if (IsHan(before) ? IsHiragana(units[at]) : isEnding || isPolite) m_Phrases[at] = false;
    }
}

bool ShapedText::HasPhrases() const {
    return std::ranges::any_of(m_Text.Units, [](char16_t c) { return IsKana(c) || IsHan(c); });
}

// Returns where lines may break. In Japanese that is between all characters, except before small kana and long-vowel
// marks, or with the rules for phrases only between phrases. In Chinese these are words.
std::vector<bool> ShapedText::FindBreaks(const char* rules, bool areWords) const {
    const std::u16string& units = m_Text.Units;
    std::vector<bool> breaks(units.size() + 1, false);
    UErrorCode error = U_ZERO_ERROR;
    // Iterators are kept under their rules alone, so the same rules must always come with the same
    // areWords. The keys don't copy the characters, so rules must be a string that lives on, such
    // as a literal.
    static std::map<std::string_view, icu::LocalUBreakIteratorPointer> s_Iterators;
    const auto [known, isNew] = s_Iterators.try_emplace(rules);
    // If opening fails, the null stays in the map, and later calls return no breaks without trying
    // again.
    if (isNew) known->second.adoptInstead(ubrk_open(areWords ? UBRK_WORD : UBRK_LINE, rules, nullptr, 0, &error));
    UBreakIterator* iterator = known->second.getAlias();
    // ICU refers to the text without copying it, so an old iterator must get the new text before
    // it is used.
    if (iterator) ubrk_setText(iterator, units.data(), static_cast<int32_t>(units.size()), &error);
    if (!iterator || U_FAILURE(error)) return breaks;
    for (int32_t at = ubrk_first(iterator); at != UBRK_DONE; at = ubrk_next(iterator)) {
        // Korean words aren't split.
        const bool isInWord =
            at > 0 && at < static_cast<int32_t>(units.size()) && IsHangul(units[at - 1]) && IsHangul(units[at]);
        // The end of the text is a boundary too, hence the additional entry in breaks.
        breaks[at] = !isInWord;
    }
    return breaks;
}

} // namespace engine
