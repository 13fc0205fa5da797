#pragma once

#include "core/define/PieceKind.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <array>

namespace engine {
class TileMap;
}

// What drives, flies or digs over the board: tanks, storms, dragon bugs and their like.
class BoardActors : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    Ref<TileMap> m_TrackTileMap;             // none without a picture
    void DrawTrack();                        // of the tanks
    void MoveActionTank(PuzzleObject& tank); // drives as many cells as it has taken hits
    // It drives off for good; without one, the first of the board, if tanks are a goal.
    void ClearActionTank(PuzzleObject* tank = nullptr);

    // Storms and dragon bugs drift to the left, and cost a move where they leave the board. The rank is that among
    // those of the same moment.
    void MoveActionDragonBug(PuzzleObject& bug, int32_t rank) { Drift(bug, rank); }
    void MoveActionSupercell(PuzzleObject& storm, int32_t rank) { Drift(storm, rank); }

    void GimmikAction_Flanrox(PuzzleObject& flarnox);       // every fourth time it takes off
    bool BirthFlarnoxFirePO(int32_t num, float delay);      // false when nothing can burn
    void CrushSnowMan(PuzzleObject& snowman, bool isForce); // only where it can fall out, unless forced

    // At the end of a turn: they may move again, and burrowlets that nobody has hit dig themselves in.
    void UpdateTank() {}
    void UpdateDragonBug() { EndTurn(PuzzleObject::PO_KIND::DRAGON_BUG); }
    void UpdateSupercellStorm() { EndTurn(PuzzleObject::PO_KIND::SUPERCELL_STORM); }
    void UpdateBurrowlet();

private:
    using Edge = std::array<Vector2Int, 2>;
    Steps<float> Drive(PuzzleObject& tank);
    Steps<float> DriveOff(PuzzleObject& tank);
    static Edge EdgeOf(Vector2Int next, PuzzleObject::GRAVITY_DIR direction);
    bool Hit(const PuzzleObject& tank, PuzzleObject& piece, Vector2Int cell, int32_t crushId);
    void HitCovers(const PuzzleObject& tank, const Edge& edge);
    bool IsClear(const PuzzleObject& tank, const Edge& edge) const;
    bool RunOver(const PuzzleObject& tank, const Edge& edge);

    void Drift(PuzzleObject& flyer, int32_t rank);
    Steps<float> DriftOn(PuzzleObject& flyer);
    Steps<float> Strike(PuzzleObject& flyer, int32_t rank);
    Steps<float> TakeOff(PuzzleObject& flarnox);
    Steps<float> Land(PuzzleObject& flarnox);
    void EndTurn(PuzzleObject::PO_KIND kind);
};
