#pragma once

#include "core/define/PieceKind.h"
#include "puzzle/TestBoard.h"
#include "puzzle/define/Xorshift.h"

class BoomerangScores;
struct MatchInfo;

// Plays stages for tests and measurements. Looks one move ahead: rates every move on the board and takes the one that
// helps the goals most, without knowing the next pieces. A middling player takes any move that is at least half as
// good, a beginner any of the best third.
class CarefulPlayer {
public:
    ENUM(Skill, int32_t, Careful, Middling, Beginner);

    explicit CarefulPlayer(TestBoard& board);
    ~CarefulPlayer();

    void SetSkill(Skill skill) { m_Skill = skill; }
    void SetSeed(int32_t seed) { m_Dice.SetSeed(seed); } // for choosing between equal moves
    bool Move();                                         // waits until the board rests; false if there is no move

private:
    using PO_KIND = Define::Puzzle::PO_KIND;

    struct Choice {
        Vector2Int Cell, Step; // Step is 0 for a tap
        float Worth;
    };

    void LookAround(); // sorts the choices, the next move first
    void Rearrange();  // swaps pieces during a rush, in which swaps are free
    void Consider(PuzzleObject* piece);
    void Add(PuzzleObject* piece, Vector2Int step, float worth);
    float TrySwap(PuzzleObject* piece, PuzzleObject* other, Vector2Int to) const;

    // Rate a part of a move by how much it helps the goals.
    float OfHit(const PuzzleObject* piece) const;
    float OfMatch(const MatchInfo& match) const;
    float OfSide(Vector2Int cell, PO_KIND color) const; // a match next to the cell
    float OfEffect(Vector2Int cell) const;              // of a special piece on the cell
    float OfFiring(const PuzzleObject& special, Vector2Int at, const PuzzleObject* onto) const;
    float OfMix(const PuzzleObject& special, const PuzzleObject& other, Vector2Int at) const;
    float OfArea(Vector2Int from, Vector2Int to) const; // both corners inclusive
    float OfColor(PO_KIND color) const;
    float OfFalling(Vector2Int cell) const; // collectable pieces above the cell that fall
    bool LeadsOut(Vector2Int cell) const;   // whether a collectable piece can leave the board from here
    template <class Rate>
    float Best(int32_t count, const Rate& rate) const; // the best cells of the board

    TestBoard& m_Board;
    Skill m_Skill = Skill::Careful;
    Xorshift m_Dice{1};
    List<Choice> m_Choices;
    std::unique_ptr<BoomerangScores> m_Scores; // for the current board
};
