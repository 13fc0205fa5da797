/*
 * Turns text with tags into plain UTF-16 units and a list of spans, each with the style that holds
 * from its start to the next span. The reader goes through the text once, adding the stretches
 * between tags under the styles open at that moment, while tags only change the open styles. Sizes
 * are stored relative to the font size, so the result fits only the font size it was read with.
 * Anything that isn't understood as a tag stays in the text.
 */
#include "engine/fonts/Markup.h"

#include "engine/text/Parse.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {

// If there is no ">" within this many bytes, it isn't a tag.
constexpr size_t LongestTag = 2000;
constexpr float LargestScale = 20;
constexpr int16_t LastMaterial = 15;

struct NamedColor {
    std::string_view Name;
    // Red, green and blue without alpha; ReadColor appends an alpha of 255.
    uint32_t Value;
};
constexpr NamedColor Colors[] = {
    {"aqua", 0x00FFFF},    {"black", 0x000000},  {"blue", 0x0000FF},   {"brown", 0xA52A2A}, {"cyan", 0x00FFFF},
    {"fuchsia", 0xFF00FF}, {"gray", 0x808080},   {"green", 0x008000},  {"grey", 0x808080},  {"lime", 0x00FF00},
    {"magenta", 0xFF00FF}, {"maroon", 0x800000}, {"navy", 0x000080},   {"olive", 0x808000}, {"orange", 0xFFA500},
    {"purple", 0x800080},  {"red", 0xFF0000},    {"silver", 0xC0C0C0}, {"teal", 0x008080},  {"white", 0xFFFFFF},
    {"yellow", 0xFFFF00},
};

// Reads "#RGB", "#RRGGBB", "#RRGGBBAA" or the name of a colour.
std::optional<Color32> ReadColor(std::string_view text) {
    uint32_t value = 0;
    if (text.starts_with('#')) {
        text.remove_prefix(1);
        // An empty text, trailing characters and values beyond 32 bits all fail here; the number
        // of digits is checked afterwards.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
        if (error != std::errc() || end != text.data() + text.size()) return {};
        // Doubles each digit: F80 becomes 0xFF0000 + 0x8800 + 0 = 0xFF8800.
        if (text.size() == 3) value = (value >> 8) * 0x110000 + (value >> 4 & 15) * 0x1100 + (value & 15) * 0x11;
        else if (text.size() != 6 && text.size() != 8) return {};
        if (text.size() < 8) value = value << 8 | 255;
    } else {
        // The comparison is exact, so "Red" isn't found.
        const auto* known = std::find_if(std::begin(Colors), std::end(Colors),
                                         [&](const NamedColor& color) { return color.Name == text; });
        if (known == std::end(Colors)) return {};
        value = known->Value << 8 | 255;
    }
    return Color32{static_cast<uint8_t>(value >> 24), static_cast<uint8_t>(value >> 16),
                   static_cast<uint8_t>(value >> 8), static_cast<uint8_t>(value)};
}

// Keeps the open tags by kind, not on one common stack, so tags of different kinds may overlap, as
// in <b><i></b></i>.
class MarkupReader {
public:
    MarkupReader(StyledText& result, float fontSize) : m_Result(result), m_FontSize(fontSize) {}

    void Read(std::string_view text) {
        while (!text.empty()) {
            const size_t tag = std::min(text.find('<'), text.size());
            Add(text.substr(0, tag));
            text.remove_prefix(tag);
            if (text.empty()) break;
            // The limit also keeps a text with many "<" but no ">" from being searched to its end
            // for each of them.
            const size_t end = text.substr(0, LongestTag).find('>');
            if (end != std::string_view::npos && ReadTag(text.substr(1, end - 1))) {
                text.remove_prefix(end + 1);
            } else {
                // Skips only the "<", since a real tag may follow before the same ">": "<x<b>"
                // shows "<x" and then opens bold.
                Add("<");
                text.remove_prefix(1);
            }
        }
    }

private:
    void Add(std::string_view text) {
        if (text.empty()) return;
        TextStyle style;
        if (!m_Scales.empty()) style.Scale = m_Scales.back();
        if (!m_Tints.empty()) style.Tint = m_Tints.back();
        style.IsBold = m_Bold > 0;
        style.IsItalic = m_Italic > 0;
        if (!m_Materials.empty()) style.Material = m_Materials.back();
        if (!m_Links.empty()) style.Link = m_Links.back();
        // Tags that cancel out leave no trace: "a<b></b>c" remains a single span.
        if (m_Result.Spans.empty() || m_Result.Spans.back().Style != style)
            m_Result.Spans.push_back({m_Result.Units.size(), style});
        m_Result.Units += Text(text).Units();
    }

    // Returns false if it isn't a tag.
    bool ReadTag(std::string_view tag) {
        const bool ends = tag.starts_with('/');
        if (ends) tag.remove_prefix(1);
        const size_t equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
        // An opening tag needs a value and a closing one must not have any, so "<size>" and
        // "</size=3>" are shown as text.
        if (ends != value.empty() && name != "b" && name != "i") return false;
        if (value.size() > 1 && value.front() == value.back() && (value.front() == '"' || value.front() == '\''))
            value = value.substr(1, value.size() - 2);

        if (name == "b" || name == "i") {
            if (equals != std::string_view::npos) return false;
            int& depth = name == "b" ? m_Bold : m_Italic;
            // A closing tag too many is hidden but has no effect on later text.
            depth = std::max(0, depth + (ends ? -1 : 1));
        } else if (name == "size") {
            Change(m_Scales, ends, [&] { return ReadScale(value); });
        } else if (name == "color") {
            // An unknown colour is pushed as empty, which means the text's own colour, so that its
            // closing tag still finds an entry to remove.
            Change(m_Tints, ends, [&] { return ReadColor(value); });
        } else if (name == "material") {
            Change(m_Materials, ends, [&] { return std::clamp<int16_t>(ParseOr<int16_t>(value, 0), 0, LastMaterial); });
        } else if (name == "link") {
            // Each opening tag gets its own index, even if the target is repeated.
            Change(m_Links, ends, [&] {
                m_Result.Links.push_back(value);
                return static_cast<int>(m_Result.Links.size()) - 1;
            });
        } else {
            return false;
        }
        return true;
    }

    template <class T, class Read>
    void Change(std::vector<T>& open, bool ends, Read read) {
        // Reads the value only for opening tags; otherwise a closing link tag would add a target.
        if (!ends) open.push_back(read());
        else if (!open.empty()) open.pop_back();
    }

    float ReadScale(std::string_view value) const {
        const bool isShare = value.ends_with('%');
        if (isShare) value.remove_suffix(1);
        // With a font size of 20, both "30" and "150%" give 1.5. Nested sizes don't multiply, as
        // each is relative to the font size.
        const float size = ParseOr<float>(value, isShare ? 100 : m_FontSize) / (isShare ? 100 : m_FontSize);
        // Negative sizes and NaN fail the comparison and become 1.
        return size >= 0 ? std::min(size, LargestScale) : 1;
    }

    StyledText& m_Result;
    const float m_FontSize;
    int m_Bold = 0;
    int m_Italic = 0;
    std::vector<float> m_Scales;
    std::vector<std::optional<Color32>> m_Tints;
    std::vector<int16_t> m_Materials;
    std::vector<int> m_Links;
};

} // namespace

StyledText ReadMarkup(std::string_view text, bool hasTags, float fontSize) {
    StyledText result;
    if (hasTags && text.find('<') != std::string_view::npos) MarkupReader(result, fontSize).Read(text);
    else result.Units = Text(text).Units();
    // Gives an empty or untagged text its one default span, because users of the result index the
    // spans without checking.
    if (result.Spans.empty()) result.Spans.push_back({0, {}});
    return result;
}

} // namespace engine
