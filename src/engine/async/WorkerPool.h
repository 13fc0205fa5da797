#pragma once

#include "engine/async/Callback.h"

#include <exception>
#include <functional>

namespace engine {

// Runs work on one of a few threads, for computing and for writing files. It may touch only what it was given: engine
// objects and the game's state belong to the main thread. An error in it is logged.
void RunOnWorker(std::function<void()> work);

// The same, and then is called on the main thread in a later frame with the error that ended the work, or none.
//     RunOnWorker([=] { WriteFile(path, *bytes); }, {this, [this](std::exception_ptr error) { … }});
void RunOnWorker(std::function<void()> work, Callback<std::exception_ptr> then);

// Waits until all work is done, for the end of the process and of a test.
void FinishWorkers();

// As long as they are, work begins when somebody waits for it, one piece after the other. What comes of it then always
// comes in the same order. For tests, in which a busy machine must change nothing.
void KeepWorkersInOrder(bool areKept);

} // namespace engine
