#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/Hints.h"

// Whether the player has a move, and the shuffle when there is none.
class MoveSearch : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mShuffling = false;
    // The eight neighbours, the straight ones first.
    static constexpr Vector2Int Offsets[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, 1}, {-1, -1}, {1, 1}, {1, -1}};

    void Reset(); // for a new stage
    bool CheckShuffle(bool initial, bool checkOnBoard); // true when there is no move
    bool IsSwapPuzzleObject(PuzzleObject* po, bool initial) const;
    // Gives a piece the colours of the stage in turn until it matches nothing; false when each of them does.
    bool AvoidMatch(PuzzleObject* po, bool initial, bool checkOnBoard);
    // Tells whether the board has a move now.
    void Shuffle(bool Immediate, const Callback<bool>& finished, bool isEnemyAttack);
    void UpdateShuffle(float deltatime); // the pieces fly to their new cells

private:
    using Candidates = List<Shared<Hints::AppealInfo>>;
    // From the best hint to the last.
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
