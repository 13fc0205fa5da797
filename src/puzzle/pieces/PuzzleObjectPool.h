#pragma once

#include <memory>
#include <vector>

class PuzzleGame;
class PuzzleObject;

// All pieces that a stage has ever needed. They live as long as the stage, and serve again after PuzzleObject::Init.
class PuzzleObjectPool {
public:
    PuzzleObjectPool();
    ~PuzzleObjectPool();

    PuzzleObject* Get(PuzzleGame& game); // the one that came back last, or a new one
    void Set(PuzzleObject* piece) { m_Free.push_back(piece); }

private:
    std::vector<std::unique_ptr<PuzzleObject>> m_All;
    std::vector<PuzzleObject*> m_Free;
};
