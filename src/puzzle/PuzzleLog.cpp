#include "puzzle/PuzzleLog.h"

int32_t PuzzleLog::GetTotalUseItemNum() const {
    int32_t total = 0;
    for (const auto& [item, count] : useItems) total += count;
    return total;
}
