#pragma once

#include "engine/values/Dict.h"
#include "engine/values/Text.h"

// The texts of one table in all languages. Each key has its lines below it; a language without one takes the English.
// "\n" is a new line, and "\s" a blank at the beginning or end.
//     COMMON_CLOSE
//         EN Close
//         JP とじる
class WordingFile {
public:
    explicit WordingFile(const engine::Text& path);

    // As the game reads it, for each language: "WordingEN_BLTIN_COMMON.WordingData.json" for COMMON.wording.
    void WriteTables(const engine::Text& folder) const;

private:
    engine::Text m_Table;
    engine::Dict<engine::Text, engine::Dict<engine::Text, engine::Text>> m_Texts; // by key and language
};
