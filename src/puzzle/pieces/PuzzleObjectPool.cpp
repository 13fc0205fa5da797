/*
 * Takes returned pieces before creating new ones, which m_All owns.
 */
#include "puzzle/pieces/PuzzleObjectPool.h"

#include "puzzle/pieces/PuzzleObject.h"

// Defined here because unique_ptr needs the complete PuzzleObject to delete it.
PuzzleObjectPool::PuzzleObjectPool() = default;
PuzzleObjectPool::~PuzzleObjectPool() = default;

PuzzleObject* PuzzleObjectPool::Get(PuzzleGame& game) {
    if (m_Free.empty()) return m_All.emplace_back(std::make_unique<PuzzleObject>(game)).get();
    PuzzleObject* piece = m_Free.back();
    m_Free.pop_back();
    return piece;
}
