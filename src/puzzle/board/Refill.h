#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// New pieces at the generators.
class Refill : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_KIND = Define::Puzzle::PO_KIND;

    int32_t spawnChanceCounter = 0; // frames since the last one came
    List<int32_t> mSpawnNums = List<int32_t>::OfSize(static_cast<size_t>(PO_KIND::NUM)); // by kind, in this stage
    List<List<int32_t>> mSpawnNumsPerGroup;
    List<int32_t> mConditionSpawnNums =
        List<int32_t>::OfSize(static_cast<size_t>(Define::Puzzle::PO_CONDITION_KIND::NUM));

    bool SpawnPuzzleObjects(float deltatime); // one frame; true while more are to come
    void InitSpawnRandom();
    void ResetSpawnDatas();
    int32_t GetGeneratorGroupId(Vector2Int pos) const;
    void CountSpawn(PO_KIND kind, Vector2Int pos);
    void CheckTraceCrush();
};
