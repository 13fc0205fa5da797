#pragma once

#include "Words.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

class BoardTiles;
struct PuzzleStageData;
struct StageDatas;

// Reads a list of stages: a line for each stage, and its optional settings below it. A city's file is named after the
// city, such as City001.stages. Other files hold stages outside of the cities, which need a "number" each.
//     # board  moves  colours  difficulty  acorns  goals: kinds with their numbers, 0 for all on the board
//     background 1
//     items 1
//     1        18     4        NORMAL      10      COLOR_W 15 COLOR_G 15
//     31       30     5        HARD        40      WOODBOX 0 / DOLL_A 3
//         spawn 1 DOLL_A keep 1 total 3
//         reward 500 2
// A / separates the phases of the board. An indented setting belongs to the stage above. One that isn't indented is the
// default for all following stages, until a later line with the same name. StageSettings.h lists the settings.
class StagesFile {
public:
    explicit StagesFile(const engine::Text& path);

    // Writes the table of the city, both in its built-in and in its downloaded form, and the definition of each stage.
    void WriteTables(const engine::Text& folder) const;

private:
    struct Setting {
        engine::Text Name;
        Words Line;
        int Chapter = 0; // settings between the same two stages share this number
    };
    using Settings = engine::List<Setting>;

    void Add(Words& line, const Settings& own, const BoardTiles& tiles);

    engine::Text m_Folder;
    engine::Shared<StageDatas> m_City;
    Settings m_ForAll = Settings::Empty();
    engine::List<engine::Shared<PuzzleStageData>> m_Stages = engine::List<engine::Shared<PuzzleStageData>>::Empty();
};
