#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/Hints.h"

// Checks whether the player has a move, and shuffles the board if there is none.
class MoveSearch : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mShuffling = false;
    // The offsets of the eight neighbours, with the diagonal ones last.
    static constexpr Vector2Int Offsets[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, 1}, {-1, -1}, {1, 1}, {1, -1}};

    void Reset();                                       // for a new stage
    bool CheckShuffle(bool initial, bool checkOnBoard); // true if there is no move; else chooses a hint
    bool IsSwapPuzzleObject(PuzzleObject* po, bool initial) const;
    // Changes the piece's colour until it is in no match. Returns false if it would match in each colour of the stage.
    bool AvoidMatch(PuzzleObject* po, bool initial, bool checkOnBoard);
    // Calls finished with true if the board has a move now. Unless Immediate, does nothing but pass false while the
    // board isn't at rest.
    void Shuffle(bool Immediate, const Callback<bool>& finished, bool isEnemyAttack);
    void UpdateShuffle(float deltatime); // waits until the pieces have reached their new cells

private:
    using Candidates = List<Shared<Hints::AppealInfo>>;
    // The kinds of moves, with the best hint first.
    enum Rank { Five, Cross, Four, Square, HornHorn, HornOther, OtherMix, Three, Single, Ranks };

    bool IsTarget(Vector2Int cell, bool checkOnBoard) const;
    void TrySwap(PuzzleObject* po, Vector2Int target, bool initial, bool checkOnBoard);
    void TrySpecial(PuzzleObject* po, bool initial, bool checkOnBoard);
    bool Redraw(bool immediate);
    bool TakesPart(PuzzleObject* po) const;
    void Recount();

    Candidates m_Found[Ranks];
    PieceList m_Redrawn;
    Callback<bool> m_Finished;
    float m_ShuffleTime = 0;
};
