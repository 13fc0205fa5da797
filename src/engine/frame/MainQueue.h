#pragma once

#include <functional>

namespace engine {

// Runs call on the main thread in the first step of a later frame, in order of arrival. Any thread may post.
void PostToMain(std::function<void()> call);

// For the frame loop: runs what was posted so far. What these calls post waits for the next frame, and an error in
// one is logged and does not touch the others.
void RunPosted();

// Drops what waits, for a new start of the application or a test.
void ClearPosted();

} // namespace engine
