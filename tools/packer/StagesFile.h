#pragma once

#include "engine/values/List.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

struct PuzzleStageData;
struct StageDatas;

// All stages of a city in their order, a line for each. The file is called after the city: City001.stages.
//     # board  moves  colours  difficulty  acorns  what to clear: kinds with their numbers, 0 for all on the board
//     1        18     4        NORMAL      10      COLOR_W 15 COLOR_G 15
class StagesFile {
public:
    explicit StagesFile(const engine::Text& path);

    // The table of the city, as it ships and as it is downloaded, and the definition of each stage.
    void WriteTables(const engine::Text& folder) const;

private:
    engine::Shared<StageDatas> m_City;
    engine::List<engine::Shared<PuzzleStageData>> m_Stages;
};
