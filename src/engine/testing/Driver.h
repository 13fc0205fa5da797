#pragma once

#include "engine/files/Log.h"
#include "engine/files/TestFolders.h"
#include "engine/values/List.h"
#include "engine/web/ScriptedWeb.h"

#include <functional>
#include <source_location>

namespace engine {

// Plays the game frame by frame from a fresh start: no objects, statics at their start values, empty folders,
// a scripted network, no platform services, random numbers from a fixed seed, and clocks that pass only with the frames.
class Driver {
public:
    static constexpr float FrameTime = 0.02f;

    Driver();
    ~Driver();

    void Frames(int count = 1, float seconds = FrameTime);
    // Plays until the test holds. At the limit it throws and lists what waits, and where: one of these waits hangs.
    void RunUntil(const std::function<bool()>& test, int limit = 1000,
                  std::source_location place = std::source_location::current());

    // One or more errors with this part in their text belong to the test; call it before or after they come.
    void ExpectError(Text part) { m_Expected.Add(std::move(part)); }

    // Ends and frees all that runs, and gives the errors that nobody expected and the expected ones that did not come.
    List<Text> Finish();

    ScriptedWeb Web;

private:
    TestFolders m_Folders;
    Log::Capture m_Log;
    List<Text> m_Expected;
};

} // namespace engine
