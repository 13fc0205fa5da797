#pragma once

// On the view of a piece that a monster has thrown onto the board.
class IMonsterPuzzlePiece {
public:
    virtual ~IMonsterPuzzlePiece() = default;
    virtual void OnCrush() = 0; // the monster is beaten, and takes it along
};
