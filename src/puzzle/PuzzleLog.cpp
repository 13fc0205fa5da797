/*
 * Keeps the one log that all callers share, and supplies its clock and the sum of used items.
 */
#include "puzzle/PuzzleLog.h"

#include "engine/frame/Time.h"
#include "engine/values/Static.h"

PuzzleLog& GetPuzzleLog() {
    static Static<PuzzleLog> s_Log;
    return s_Log;
}

double PuzzleLog::Clock() { return Time::UnscaledSeconds(); }

int32_t PuzzleLog::GetTotalUseItemNum() const {
    int32_t total = 0;
    for (const auto& [item, count] : useItems) total += count;
    return total;
}
