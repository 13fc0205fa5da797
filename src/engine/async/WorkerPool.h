#pragma once

#include "engine/async/Callback.h"

#include <exception>
#include <functional>

namespace engine {

// Runs work on one of a few threads, for computations and for writing files. It may only touch what it was given:
// engine objects and the game's state belong to the main thread. Errors are logged.
void RunOnWorker(std::function<void()> work);

// Runs work on a worker thread, and then calls a callback on the main thread in a later frame, with the error or null.
//     RunOnWorker([=] { WriteFile(path, *bytes); }, {this, [this](std::exception_ptr error) { … }});
void RunOnWorker(std::function<void()> work, Callback<std::exception_ptr> then);

// Waits until all work is done. Called at the end of the process and of each test.
void FinishWorkers();

// For tests: runs work only when somebody waits for it, one job after the other. The results then always come in the
// same order, even on a busy machine.
void KeepWorkersInOrder(bool areKept);

} // namespace engine
