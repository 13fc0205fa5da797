#pragma once

#include "core/define/PieceKind.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <array>

namespace engine {
class TileMap;
}

// Moves the gimmicks that drive, fly or dig: tanks, storms, dragon bugs and the like.
class BoardActors : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    Ref<TileMap> m_TrackTileMap;             // null while the stage runs without graphics
    void DrawTrack();                        // draws the tracks of the tanks
    void MoveActionTank(PuzzleObject& tank); // drives one cell for each hit that the tank has taken
    // Lets a tank drive off for good. Without a tank, takes the first one on the board, if tanks are a goal.
    void ClearActionTank(PuzzleObject* tank = nullptr);

    // Moves a storm or a dragon bug one cell to the left. If it leaves the board there, the player loses a move. The
    // rank is its number among those that move at the same time, and delays its attack.
    void MoveActionDragonBug(PuzzleObject& bug, int32_t rank) { Drift(bug, rank); }
    void MoveActionSupercell(PuzzleObject& storm, int32_t rank) { Drift(storm, rank); }

    void GimmikAction_Flanrox(PuzzleObject& flarnox);       // takes off at every fourth call
    bool BirthFlarnoxFirePO(int32_t num, float delay);      // returns false if no piece can burn
    void CrushSnowMan(PuzzleObject& snowman, bool isForce); // unless forced, only above a fall point

    // Called at the end of a turn. The gimmicks may move again, and burrowlets that weren't hit dig themselves in.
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
