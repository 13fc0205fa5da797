#pragma once

#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

namespace engine {
class TileMap;
}

// Carpet that spreads when a match touches it. It is never removed.
class Carpets : public PuzzleConcern {
public:
    enum class CarpetState : int8_t { Invalid = -1, None, Laid }; // Invalid for cells that can't have carpet

    using PuzzleConcern::PuzzleConcern;

    Ref<TileMap> mCarpetTileMap; // null while the stage runs without graphics

    void InitCarpetStateMap(); // call it when the board has its first pieces
    CarpetState GetCarpetState(int32_t x, int32_t y) const;
    int32_t GetCarpetPlacablePosNum(int32_t phase) const; // number of cells without carpet at the start of the stage

    bool IsOnCarpet(int32_t x, int32_t y) const { return GetCarpetState(x, y) == CarpetState::Laid; }
    bool IsOnCarpet(const MatchInfo& info) const;
    void SpawnCarpet(Vector2Int cell, float delay);

private:
    CarpetState* Find(Vector2Int cell);
    void SetCarpetTileMap(Vector2Int cell);

    std::vector<CarpetState> mCarpetStateMap; // index: y * FieldArraySizeX + x
    List<int32_t> m_Placable = List<int32_t>::Empty();
};
