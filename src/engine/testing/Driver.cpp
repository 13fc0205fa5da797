/*
 * Advances the engine frame by frame for a test and judges the log at the end. The constructor
 * puts the workers in order and sets up a clean start, and after each frame the workers are
 * finished, so a test doesn't depend on how fast the machine is. Finish compares the captured
 * errors with the expected ones and returns the differences. The destructor calls it again and
 * ignores the result.
 */
#include "engine/testing/Driver.h"

#include "engine/async/Strands.h"
#include "engine/async/WorkerPool.h"
#include "engine/frame/Application.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"

namespace engine {

namespace {

Text ListOfWaits() {
    Text list;
    for (const Strands::Waiting& wait : Strands::Describe())
        list +=
            Format("\n  {0} of {1} at {2} waits for {3} since {4} frames, {5:F1} s", wait.IsTask ? "task" : "routine",
                   wait.Owner.IsAbsent() ? "no component" : wait.Owner, wait.Place, wait.For, wait.Frames, wait.Age);
    return list.IsAbsent() ? "\n  no routine and no task waits" : list;
}

} // namespace

Driver::Driver() {
    KeepWorkersInOrder(true);
    Restart();
}

Driver::~Driver() {
    Finish();
    KeepWorkersInOrder(false);
}

// Clears neither the captured log nor the expected errors, so what was logged before a restart
// still counts in Finish.
void Driver::Restart() {
    Application::End();
    Web.DropOpen();
    Time::UseManualClock();
    Random::Seed(1);
}

void Driver::Frames(int count, float seconds) {
    while (count-- > 0) {
        FrameLoop::Run(seconds);
        // Otherwise the number of frames for a file or a computation would depend on the machine.
        FinishWorkers();
    }
}

void Driver::RunUntil(const std::function<bool()>& test, int limit, std::source_location place) {
    // Tests before the first frame, so a condition that already holds costs none. With a limit of
    // 3, the test is asked four times and three frames run before the error.
    for (int frames = 0; !test(); ++frames) {
        if (frames == limit)
            ThrowError(ErrorKind::State, Format("{0}:{1}: not so after {2} frames, while these wait:{3}",
                                                place.file_name(), place.line(), limit, ListOfWaits()));
        Frames();
    }
}

List<Text> Driver::Finish() {
    // Comes before the log is read, so that errors during the shutdown are judged, too.
    Application::End();
    List<Text> faults = List<Text>::Empty();
    for (const Log::Entry& entry : m_Log.Entries()) {
        const auto covers = [&](const Text& part) { return entry.Text.find(part.View()) != std::string::npos; };
        if (entry.Level == Log::Level::Error && !m_Expected.Find(covers))
            faults.Add("unexpected error: " + Text(entry.Text));
    }
    for (const Text& part : m_Expected)
        if (m_Log.Count(Log::Level::Error, part) == 0) faults.Add("an expected error did not come: " + part);
    // Without this, a second call would report the same faults again.
    m_Log.Clear();
    m_Expected.Clear();
    return faults;
}

} // namespace engine
