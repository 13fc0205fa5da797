#pragma once

#include "engine/objects/Ref.h"
#include "engine/testing/Driver.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

struct BoardParameterData;
struct PuzzleStageData;

// Lets tests and benchmarks play a stage without its scene. The board is either part of the content or drawn as a text.
// The lower left cell of a drawing is (1, 1).
//     Draw("wgw\n"
//          "bwb");
//     Swap({2, 2}, {0, -1});
//     Rest();
class TestBoard {
public:
    explicit TestBoard(Driver& driver, int32_t seed = 1);
    virtual ~TestBoard() = default;

    // The definition for the next board. By default it has five colours, 1000 moves and a goal that is never reached.
    Shared<PuzzleStageData> Stage;
    Ref<PuzzleGame> Game;

    void Leave(); // ends the stage, so that the next board starts a new one
    // Shows the scene and the pieces from now on. Must be called before the first board.
    void Show();
    // Draws a board in the format of a .board file (see BoardFile.h). These letters are predefined: w g b o p for the
    // colours, W G B O P for their horns, - and ! for rockets, * for a bomb and % for a boomerang. The board stays as
    // drawn if there is a possible move.
    void Draw(const Text& drawing);
    // Loads a board of the content; the seed is for all random numbers.
    void Load(int32_t board, Nullable<int32_t> seed = {});
    // Returns all stages of the content by the numbers of their boards. To play a stage, assign it to Stage and load
    // its board.
    Dict<int32_t, List<Shared<PuzzleStageData>>> Stages();
    bool Begin(const Shared<BoardParameterData>& board);

    PuzzleObject* At(int32_t x, int32_t y, Define::Puzzle::PO_LAYER layer = {}) const;
    // Returns the board with the same letters, the highest row first. "?" stands for any other piece, and a dot for an
    // empty cell.
    Text Drawing() const;

    Vector2 OnScreen(Vector2 cell) const; // the position for touches; requires Show

    // Make a player's move. Return false if the board doesn't accept input.
    bool Swap(Vector2Int cell, Vector2Int step);
    bool Tap(Vector2Int cell);
    // Runs frames until the player can act again. If that takes too long, throws an error that tells what blocks the
    // board.
    void Rest(int frames = 5000);

    // Returns inconsistencies between cells and pieces of a resting board, and pieces that could still fall. Empty if
    // there are none.
    Text Faults() const;

private:
    bool IsHeldUp() const;
    Driver& m_Driver;
};
