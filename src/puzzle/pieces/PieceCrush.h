#pragma once

#include "puzzle/pieces/PuzzleObject.h"

// Carries out hits on pieces. The outcome depends on the kind of the piece; each group of kinds has a table of
// outcomes.
class PieceCrush {
public:
    // Which steps follow the outcome: all, all but the shine on the board, or none.
    enum class Tail { Full, NoShine, None };
    // A piece that is being hit, and what was counted for it so far.
    struct State {
        PuzzleObject& Piece;
        bool Inhaled = false;     // the piece flies to a goal
        int32_t Materials = -1;   // how much material the piece has given, or -1
        bool IsDisplayed = false; // the goal's counter will be updated without further steps
        int32_t Jewels = 0;
    };
    struct Outcome {
        Define::Puzzle::PO_KIND First, Last;
        Tail (*Act)(State& state);
        bool IsCounted = true; // whether the piece is counted before Act is called
    };

    static void Hit(PuzzleObject& piece);

    // Steps that several outcomes share.
    static Trigger By(const PuzzleObject& piece) { return piece.HitTrigger(); }
    static Trigger NewShot(const PuzzleObject& piece); // returns the trigger with a new crush id
    static Tail Remove(State& state);
    static Tail RemoveSlowly(State& state); // removes the piece after the crush animation of its view
    // Allows the piece to move and be hit again. Each outcome that doesn't remove the piece must end with this, or with
    // a step that calls it.
    static void Release(PuzzleObject& piece);
    // Carries out the next hit if the crush has more than one, or else returns the piece to rest.
    static void Continue(PuzzleObject& piece, PuzzleObject::STATE rest = PuzzleObject::STATE::STAYWAIT);
    static Tail BackToRest(State& state);
    static void Layer(PuzzleObject& piece, Define::Puzzle::CRUSHREASON reason, bool showCrush = true);
    static void Peel(PuzzleObject& piece);
    static void ReleaseBelow(PuzzleObject& piece);
    static Tail Plain(State& state);   // shows the crush effect and removes the piece
    static Tail Capture(State& state); // like Plain; also releases the piece that this one held
    static Tail Layered(State& state); // removes a layer, so that the piece becomes the kind below
    static Tail Default(State& state); // for plain coloured pieces
    static void Count(PuzzleObject& piece);
    // Counts the piece, and updates the goal's counter after this time.
    static void CountForGoal(State& state, float displayAfter);
    static void ShowCrush(PuzzleObject& piece, int32_t option = -1);
    static void FlyOrBurst(PuzzleObject& piece); // flies to its goal or, if no goal counts it, bursts

    static const List<Outcome>& GimmickOutcomes();
    static const List<Outcome>& MonsterOutcomes();

private:
    static void CountOnEntry(State& state);
};
