/*
 * Reads a whole table of texts in the constructor and later writes it out once for each language.
 * Lines are taken in order, because a language line belongs to the last key above it. A mistake in
 * a line throws with the path and line number, while placeholders are compared once everything is
 * read. Writing only looks at the finished table and fills gaps with English.
 */
#include "WordingFile.h"

#include "Output.h"
#include "assets/AddressableKeyHelper.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/text/Regex.h"
#include "engine/values/Error.h"
#include "engine/values/Set.h"

using namespace engine;

namespace {

constexpr std::string_view c_Languages[] = {"EN", "JP", "DE", "ES", "FR", "IT", "KO", "PTBR", "ZHCN", "ZHTW"};

// Returns the placeholders in a text, such as "{1".
Set<Text> PlacesIn(const Text& text) {
    // The match ends after the digits, so "{0:D2}" and "{0}" count as the same place. Order and
    // repeats don't matter either: "{1} of {0}, {1}" gives "{0" and "{1".
    static const Regex s_Place("\\{\\d+");
    List<Text> places = s_Place.Matches(text);
    places.Sort();
    Set<Text> sorted;
    for (const Text& place : places) sorted.Add(place);
    return sorted;
}

} // namespace

WordingFile::WordingFile(const Text& path) : m_Table(Files::NameOf(path).Replace(".wording", "")) {
    Dict<Text, Text>* texts = nullptr;
    int number = 0;
    for (const Text& whole : Files::ReadLines(path)) {
        ++number;
        const auto refuse = [&](const char* why) {
            ThrowError(ErrorKind::Format, path.Str() + ", line " + std::to_string(number) + ": " + why);
        };
        std::string_view line = whole;
        if (line.empty() || line[0] == '#') continue;
        if (line[0] != ' ') {
            // The game derives the table from the key.
            if (!line.starts_with(m_Table + "_")) refuse("a key begins with the name of its table");
            if (!m_Texts.TryAdd(line, Dict<Text, Text>::Empty())) refuse("the key stands there twice");
            // Looked up again for each key, so the pointer is not used after a later key has been
            // added to the table.
            texts = m_Texts.Find(line);
            continue;
        }
        line.remove_prefix(line.find_first_not_of(' '));
        const size_t space = line.find(' ');
        const std::string_view language = line.substr(0, space);
        // The first condition catches a language line before any key. "JP" alone is refused, but
        // "JP " passes with an empty text.
        if (!texts || space == std::string_view::npos ||
            std::ranges::find(c_Languages, language) == std::end(c_Languages))
            refuse("below a key stand languages, each with its text");
        if (!texts->TryAdd(language, Text(line.substr(space + 1)).Replace("\\n", "\n").Replace("\\s", " ")))
            refuse("this language has two texts");
    }
    // This waits for the end of the file, since the English line may stand below the others.
    for (const auto& each : m_Texts)
        for (const auto& text : each.Value)
            if (PlacesIn(text.Value) != PlacesIn(each.Value.Get("EN")))
                ThrowError(ErrorKind::Format, path.Str() + ": " + each.Key.Str() + " has other places in " +
                                                  text.Key.Str() + " than in English");
}

void WordingFile::WriteTables(const Text& folder) const {
    for (const Text language : c_Languages) {
        const Text address = "Wording" + language + "_BLTIN_" + m_Table;
        // Checked language by language, so earlier languages may already be written when this
        // throws.
        if (!AddressableKeyHelper::AddressList().Contains(address))
            ThrowError(ErrorKind::Format, "the game would not find the texts " + address.Str() +
                                              ", since content/asset-keys.txt has no line for them");
        Dict<Text, JsonValue> texts = Dict<Text, JsonValue>::Empty();
        for (const auto& each : m_Texts) {
            const Text* text = each.Value.Find(language);
            texts.Add(each.Key, text ? *text : each.Value["EN"]);
        }
        Output::Write(folder + "/" + address + ".WordingData.json",
                      Json::Write(JsonValue(Dict<Text, JsonValue>{{"mDict", texts}})));
    }
}
