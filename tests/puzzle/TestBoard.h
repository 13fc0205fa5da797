#pragma once

#include "engine/objects/Ref.h"
#include "engine/testing/Driver.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

struct BoardParameterData;
struct PuzzleStageData;

// A stage that tests and benchmarks play, without its scene: a board of the content, or one that is drawn. The lowest
// left cell of a drawing is (1, 1).
//     Draw("wgw\n"
//          "bwb");
//     Swap({2, 2}, {0, -1});
//     Rest();
class TestBoard {
public:
    explicit TestBoard(Driver& driver, int32_t seed = 1);
    virtual ~TestBoard() = default;

    // What the next board belongs to: at first five colours, 1000 moves and no goal that is ever reached.
    Shared<PuzzleStageData> Stage;
    Ref<PuzzleGame> Game;

    void Leave(); // the next board has a new stage around it
    // From now on with its scene and the views of the pieces; before the first board.
    void Show();
    // As a .board file (BoardFile.h), in which these letters are known: w g b o p for the colours, W G B O P for their
    // horns, - and ! for rockets, * for a bomb and % for a boomerang. What is drawn stays as it is, if it leaves a
    // move.
    void Draw(const Text& drawing);
    void Load(int32_t board, Nullable<int32_t> seed = {}); // of the content; the seed is for all that is drawn
    // Those of the content, by their boards. One becomes the Stage, whose board is then loaded.
    Dict<int32_t, List<Shared<PuzzleStageData>>> Stages();
    bool Begin(const Shared<BoardParameterData>& board);

    PuzzleObject* At(int32_t x, int32_t y, Define::Puzzle::PO_LAYER layer = {}) const;
    // The same letters, the highest row first; ? for any other piece, and a dot for a cell without one.
    Text Drawing() const;

    Vector2 OnScreen(Vector2 cell) const; // where it is touched; once the board shows

    // What a player does; false while the board doesn't listen.
    bool Swap(Vector2Int cell, Vector2Int step);
    bool Tap(Vector2Int cell);
    // Plays until the player can act again. When that takes too long, it throws and tells what holds the board up.
    void Rest(int frames = 5000);

    // Where cells and pieces of a resting board disagree, and what could still fall; empty when all is well.
    Text Faults() const;

private:
    bool IsHeldUp() const;
    Driver& m_Driver;
};
