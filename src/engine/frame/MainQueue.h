#pragma once

#include <functional>

namespace engine {

// Runs call on the main thread, in the first step of a later frame, in the order of posting. Thread-safe.
void PostToMain(std::function<void()> call);

// Called by the frame loop: runs the calls posted so far. Calls that these post wait for the next frame. Errors are
// logged and don't affect the other calls.
void RunPosted();

// Drops all pending calls, before a restart of the application or between tests.
void ClearPosted();

} // namespace engine
