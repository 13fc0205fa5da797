#pragma once

#include "puzzle/pieces/PuzzleObject.h"

// What a hit does, by the kind of the piece. Each kind is a row in the table of its group.
class PieceCrush {
public:
    // What remains to be done after the outcome of the kind.
    enum class Tail { Full, NoShine, None };
    // A piece that is being hit, and what has been counted for it so far.
    struct State {
        PuzzleObject& Piece;
        bool Inhaled = false;     // it belongs to a goal
        int32_t Materials = -1;   // what it carried
        bool IsDisplayed = false; // the goal's counter will follow by itself
        int32_t Jewels = 0;
    };
    struct Outcome {
        Define::Puzzle::PO_KIND First, Last;
        Tail (*Act)(State& state);
        bool IsCounted = true; // before the outcome, whatever it is
    };

    static void Hit(PuzzleObject& piece);

    // The steps that many outcomes share.
    static Trigger By(const PuzzleObject& piece) { return piece.HitTrigger(); }
    static Trigger NewShot(const PuzzleObject& piece); // with a crush id of its own
    static Tail Remove(State& state);
    static Tail RemoveSlowly(State& state); // its view plays the end
    // A hit holds the piece and keeps others off. Whatever doesn't remove it ends with this, or with a step that does
    // it.
    static void Release(PuzzleObject& piece);
    // The next hit of the same crush, or back to rest.
    static void Continue(PuzzleObject& piece, PuzzleObject::STATE rest = PuzzleObject::STATE::STAYWAIT);
    static Tail BackToRest(State& state);
    static void Layer(PuzzleObject& piece, Define::Puzzle::CRUSHREASON reason, bool showCrush = true);
    static void Peel(PuzzleObject& piece);
    static void ReleaseBelow(PuzzleObject& piece);
    static Tail Plain(State& state);   // it shows a crush and is gone
    static Tail Capture(State& state); // so does what holds a piece, which is free again
    static Tail Layered(State& state); // it loses a layer, and becomes the kind below
    static Tail Default(State& state); // as plain colours are crushed
    static void Count(PuzzleObject& piece);
    static void CountForGoal(State& state, float displayAfter); // and let the counter follow
    static void ShowCrush(PuzzleObject& piece, int32_t option = -1);
    static void FlyOrBurst(PuzzleObject& piece); // to its goal, or, where none counts it, to pieces

    static const List<Outcome>& GimmickOutcomes();
    static const List<Outcome>& MonsterOutcomes();

private:
    static void CountOnEntry(State& state);
};
