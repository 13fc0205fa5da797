#pragma once

#include "Words.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

class BoardTiles;
struct PuzzleStageData;
struct StageDatas;

// Stages in their order, a line for each, and below it what else it has. A file of a city is called after it:
// City001.stages. Other files hold stages that no city has, each with a number.
//     # board  moves  colours  difficulty  acorns  what to clear: kinds with their numbers, 0 for all on the board
//     background 1
//     items 1
//     1        18     4        NORMAL      10      COLOR_W 15 COLOR_G 15
//     31       30     5        HARD        40      WOODBOX 0 / DOLL_A 3
//         spawn 1 DOLL_A keep 1 total 3
//         reward 500 2
// A / parts the phases of the board. What stands below a stage holds for it alone; what begins a line, for all stages
// from there on that have none of their own, until a later line of that name. StageSettings.h lists the names.
class StagesFile {
public:
    explicit StagesFile(const engine::Text& path);

    // The table of the city, as it ships and as it is downloaded, and the definition of each stage.
    void WriteTables(const engine::Text& folder) const;

private:
    struct Setting {
        engine::Text Name;
        Words Line;
        int Chapter = 0; // settings that follow each other
    };
    using Settings = engine::List<Setting>;

    void Add(Words& line, const Settings& own, const BoardTiles& tiles);

    engine::Text m_Folder;
    engine::Shared<StageDatas> m_City;
    Settings m_ForAll = Settings::Empty();
    engine::List<engine::Shared<PuzzleStageData>> m_Stages = engine::List<engine::Shared<PuzzleStageData>>::Empty();
};
