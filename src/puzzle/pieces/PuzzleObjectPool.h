#pragma once

#include <memory>
#include <vector>

class PuzzleGame;
class PuzzleObject;

// Owns all pieces of a stage and reuses them. PuzzleObject::Init prepares a piece for its next use.
class PuzzleObjectPool {
public:
    PuzzleObjectPool();
    ~PuzzleObjectPool();

    PuzzleObject* Get(PuzzleGame& game); // returns the piece that was put back last, or a new one
    void Set(PuzzleObject* piece) { m_Free.push_back(piece); }

private:
    std::vector<std::unique_ptr<PuzzleObject>> m_All;
    std::vector<PuzzleObject*> m_Free;
};
