#pragma once

#include "engine/async/Steps.h"
#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceMark.h"

class PuzzlePoolObject;

// Blindfolds. Each hides a block of two by two cells, until the cleaner sweeps it away.
class Blindfolds : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset();                                // for a new stage
    void SetUp();                                // for each phase; removes the blindfolds of the others
    void Throw(const PuzzleObject& blindfolder); // adds a blindfold, if there is room for it
    void Place(Vector2Int cell);                 // for blindfolds that are there from the start
    bool IsHidden(const PuzzleObject& piece) const;
    int32_t Count() const { return m_IsSweeping ? 0 : m_Units.Count(); } // including those that are still flying

    // Called when a cleaner has taken all its hits. It sweeps at the end of the turn, and then can be hit again, or
    // leaves if the goal is reached. Returns false if another cleaner is already due.
    bool RequestReset(PuzzleObject& cleaner);
    bool IsRequestReset() const { return m_IsRequestReset; }
    void Sweep();
    bool IsPerforming(bool isCheckRequestReset) const;

private:
    struct Unit {
        int32_t Id = 0;
        Vector2Int Cell;
        bool IsThere = false; // has landed, and hides the pieces below
        bool IsIdle = false;
        Ref<PuzzlePoolObject> View;
    };

    List<Vector2Int> PlacesForOne() const;
    Unit& Add(Vector2Int cell);
    Unit* Find(int32_t id);
    void Land(int32_t id);
    Vector2 SeenSize(Vector2Int cell) const; // size of the part of its block that lies on the board, in cells
    Vector3 MiddleOf(Vector2Int cell) const; // centre of that part
    void ShowFlight(Vector3 from, Vector3 to, float seconds, bool isHit);
    Steps<float> Sweeping();

    List<Unit> m_Units = List<Unit>::Empty();
    int32_t m_LastId = 0;
    PieceMark m_Cleaner;
    bool m_IsRequestReset = false, m_IsSweeping = false;
};
