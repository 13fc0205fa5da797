#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Some pages need everything that the game can download:
//     if (!co_await WholeDownload::IsThere()) co_return;
namespace WholeDownload {

// Whether it is there and in use. If not, the player may fetch it, and the game starts over with it.
Task<bool> IsThere();
// Whether the server has told what there is. A start without its answer goes on with what ships with the game, so it
// is asked again here.
Task<bool> IsKnown();
// Only asks for what is missing; false when that is nothing.
Task<bool> Offer(const char* question);

} // namespace WholeDownload
