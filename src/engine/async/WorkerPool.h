#pragma once

#include <exception>
#include <functional>

namespace engine {

class Object;

// Runs work on one of a few threads, for computing and for writing files. It may touch only what it was given: engine
// objects and the game's state belong to the main thread. An error in it is logged.
void RunOnWorker(std::function<void()> work);

// The same, and then runs on the main thread in a later frame with the error that ended the work, or none.
// It is left out when its owner is gone.
//     RunOnWorker([=] { WriteFile(path, *bytes); }, this, [this](std::exception_ptr error) { … });
void RunOnWorker(std::function<void()> work, Object* owner, std::function<void(std::exception_ptr)> then);

// Waits until all work is done, for the end of the process and of a test.
void FinishWorkers();

} // namespace engine
