#pragma once

#include "engine/values/Dict.h"
#include "engine/values/Text.h"

// The texts of one table in all languages. Below each key stands a line for each language; missing languages get the
// English text. "\n" is a line break, and "\s" a space at the beginning or end.
//     COMMON_CLOSE
//         EN Close
//         JP とじる
class WordingFile {
public:
    explicit WordingFile(const engine::Text& path);

    // Writes one file for each language in the game's format: "WordingEN_BLTIN_COMMON.WordingData.json" for
    // COMMON.wording.
    void WriteTables(const engine::Text& folder) const;

private:
    engine::Text m_Table;
    engine::Dict<engine::Text, engine::Dict<engine::Text, engine::Text>> m_Texts; // by key and language
};
