#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Begins an event of this kind for whatever is shown, with its first design and a save of its own:
//     build/tavro --show=BingoPopup --event=Bingo
// Kinds have the names that schedules give them, as in core/define/Schedule.cpp.
namespace EventViewer {

Task<> Begin(Text kind);

} // namespace EventViewer
