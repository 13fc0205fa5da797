/*
 * Reports on the strands that were started: logs the errors that nobody took, counts the running
 * strands and describes what they wait for. It reads the rows that Enlist fills, so the gaps left
 * by ended strands must be skipped. Stopped strands are neither counted nor described.
 */
#include "engine/async/StrandRows.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

namespace engine {

// Logs the errors of tasks that nobody awaits.
void Strands::ReportErrors() {
    // The list is emptied before the loop, so each failure is handled once.
    for (const StrandHold<>& failed : std::exchange(State().Failed, {})) {
        if (failed->m_ErrorTaken) continue;
        const Ref<Component> owner = failed->m_Owner.As<Component>();
        const Text where =
            owner ? owner->GetSceneObject()->Path() + ", " + owner->Class().Name.c_str() : Text("no component");
        Log::Error((Text(failed->m_IsTask ? "task of " : "routine of ") + where + ": " +
                    DescribeError(failed->m_Error).c_str())
                       .View());
    }
}

int Strands::Count() {
    int count = 0;
    // A started strand that is on a worker keeps its place in the row and is counted too.
    for (const std::vector<Strand*>* row : {&State().Routines, &State().Tasks})
        count += static_cast<int>(row->size() - std::count(row->begin(), row->end(), nullptr));
    return count;
}

bool Strands::HasTaskOf(const Object& owner) {
    for (const Strand* root : State().Tasks)
        if (root && root->m_Owner == &owner) return true;
    return false;
}

// Formats a place as "Door.cpp:12". The compiler doesn't know the function names of coroutines.
static Text Describe(const std::source_location& place) {
    std::string_view file = place.file_name();
    // For "src/engine/Door.cpp" this removes 10 + 1 characters and leaves "Door.cpp". Without a
    // slash, rfind gives npos, and npos + 1 is 0, so the whole name stays.
    file.remove_prefix(std::min(file.size(), file.rfind('/') + 1));
    return Text(file) + ":" + std::to_string(place.line());
}

List<Strands::Waiting> Strands::Describe() {
    // Indexed by the number of the WaitKind, so the order must match that enum.
    static constexpr const char* Reasons[] = {"the next frame", "the next updates", "the frame's end", "game time",
                                              "real time",      "a condition",      "another routine", "a worker"};
    List<Waiting> all = List<Waiting>::Empty();
    for (const std::vector<Strand*>* row : {&State().Routines, &State().Tasks}) {
        for (const Strand* root : *row) {
            if (!root || !root->m_Wait) continue;
            const WaitState& wait = *root->m_Wait;
            const Ref<Component> owner = root->m_Owner.As<Component>();
            all.Add({root->m_IsTask,
                     owner ? owner->GetSceneObject()->Path() + ":" + owner->Class().Name.c_str() : Text(),
                     engine::Describe(wait.Place), Reasons[static_cast<int>(wait.Kind)],
                     Time::UnscaledSeconds() - wait.BegunAt, Time::FrameCount() - wait.BegunFrame});
        }
    }
    return all;
}

} // namespace engine
