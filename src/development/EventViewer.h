#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Starts an event of this kind before something is shown, with its first design and a save of its own:
//     build/tavro --show=BingoPopup_00001 --event=Bingo
// The names of the kinds are those in schedules: see core/define/Schedule.cpp.
namespace EventViewer {

Task<> Begin(Text kind);

} // namespace EventViewer
