#pragma once

#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

namespace engine {
class TileMap;
}

// Carpet that spreads with the matches on it. Once laid it stays.
class Carpets : public PuzzleConcern {
public:
    enum class CarpetState : int8_t { Invalid = -1, None, Laid }; // Invalid where there can be none

    using PuzzleConcern::PuzzleConcern;

    Ref<TileMap> mCarpetTileMap; // none without a picture

    void InitCarpetStateMap(); // once the board lies there as it was drawn
    CarpetState GetCarpetState(int32_t x, int32_t y) const;
    int32_t GetCarpetPlacablePosNum(int32_t phase) const; // the cells that had none when the stage began

    bool IsOnCarpet(int32_t x, int32_t y) const { return GetCarpetState(x, y) == CarpetState::Laid; }
    bool IsOnCarpet(const MatchInfo& info) const;
    void SpawnCarpet(Vector2Int cell, float delay);

private:
    CarpetState* Find(Vector2Int cell);
    void SetCarpetTileMap(Vector2Int cell);

    std::vector<CarpetState> mCarpetStateMap; // by rows
    List<int32_t> m_Placable = List<int32_t>::Empty();
};
