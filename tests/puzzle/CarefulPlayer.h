#pragma once

#include "core/define/PieceKind.h"
#include "puzzle/TestBoard.h"
#include "puzzle/define/Xorshift.h"

class BoomerangScores;
struct MatchInfo;

// Plays by looking one move ahead: tries each one out on the board and takes what brings the goals nearest, without
// knowing which pieces will come. A middling one takes any move that is at least half as good, a beginner any of the
// better third.
class CarefulPlayer {
public:
    ENUM(Skill, int32_t, Careful, Middling, Beginner);

    explicit CarefulPlayer(TestBoard& board);
    ~CarefulPlayer();

    void SetSkill(Skill skill) { m_Skill = skill; }
    void SetSeed(int32_t seed) { m_Dice.SetSeed(seed); } // of what decides between equals
    bool Move();                                         // and waits until the board rests; false when there is no move

private:
    using PO_KIND = Define::Puzzle::PO_KIND;

    struct Choice {
        Vector2Int Cell, Step; // no step for a tap
        float Worth;
    };

    void LookAround(); // the first choice is the one that he takes
    void Rearrange();  // while a rush lets pieces change places for nothing
    void Consider(PuzzleObject* piece);
    void Add(PuzzleObject* piece, Vector2Int step, float worth);
    float TrySwap(PuzzleObject* piece, PuzzleObject* other, Vector2Int to) const;

    // What goes nearer to its goal, or out of the way of one.
    float OfHit(const PuzzleObject* piece) const;
    float OfMatch(const MatchInfo& match) const;
    float OfSide(Vector2Int cell, PO_KIND color) const; // a match beside it
    float OfEffect(Vector2Int cell) const;              // of a special piece
    float OfFiring(const PuzzleObject& special, Vector2Int at, const PuzzleObject* onto) const;
    float OfMix(const PuzzleObject& special, const PuzzleObject& other, Vector2Int at) const;
    float OfArea(Vector2Int from, Vector2Int to) const; // both corners belong to it
    float OfColor(PO_KIND color) const;
    float OfFalling(Vector2Int cell) const; // what waits above it comes down
    bool LeadsOut(Vector2Int cell) const;   // what has to leave the board can do so from here
    template <class Rate>
    float Best(int32_t count, const Rate& rate) const; // of the cells of the board

    TestBoard& m_Board;
    Skill m_Skill = Skill::Careful;
    Xorshift m_Dice{1};
    List<Choice> m_Choices;
    std::unique_ptr<BoomerangScores> m_Scores; // of the present board
};
