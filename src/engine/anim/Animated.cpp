/*
 * Steps all enabled components once in a frame, from a single hook in the frame loop. Enabling and
 * disabling edit one shared row, in which m_Place is the component's index, so that removing it
 * needs no search.
 */
#include "engine/anim/Animated.h"

#include "engine/anim/AnimatedValue.h"
#include "engine/anim/ClipEvent.h"
#include "engine/files/Log.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"

namespace engine {

// The active ones, in the order in which they were enabled. Removed ones leave a gap until the next step.
struct AnimatedRow {
    static void Add(Animated& animated) {
        animated.m_Place = static_cast<int>(s_Row.size());
        s_Row.push_back(&animated);
    }
    static void Remove(Animated& animated) {
        // Erasing it here would shift the others: a running Step() would skip one, and their
        // places would be wrong.
        s_Row[animated.m_Place] = nullptr;
        animated.m_Place = -1;
        s_HasGaps = true;
    }

    static void Step() {
        // Gaps are closed only before the loop. From A, gap, C, the component C moves from place 2
        // to 1.
        if (std::exchange(s_HasGaps, false)) {
            std::erase(s_Row, nullptr);
            for (size_t i = 0; i < s_Row.size(); ++i) s_Row[i]->m_Place = static_cast<int>(i);
        }
        const float seconds = Time::Delta();
        // Components that handlers add start in the next frame.
        for (size_t i = 0, count = s_Row.size(); i < count; ++i) {
            // Read by index, since a handler that enables a component may reallocate the row.
            Animated* animated = s_Row[i];
            if (!animated || !animated->IsLive()) continue;
            // An error in one component is logged with its path, and the others still run.
            try {
                animated->Step(seconds);
            } catch (...) {
                Log::Counted(Log::Level::Error, (animated->GetSceneObject()->Path() + ", " + animated->Class().Name +
                                                 ": " + DescribeError(std::current_exception()))
                                                    .View());
            }
        }
    }

    static inline std::vector<Animated*> s_Row;
    static inline bool s_HasGaps = false;
};

static const FrameHook s_Step(FrameStep::Animators, &AnimatedRow::Step);

void Animated::OnEnable() { AnimatedRow::Add(*this); }
void Animated::OnDisable() { AnimatedRow::Remove(*this); }

void Animated::Raise(const std::vector<ClipEvent>& events) {
    // Applies the noted switches first, so that the handlers see objects in the state that the
    // animation gives them.
    AnimatedValue::SwitchObjects();
    for (const ClipEvent& event : events)
        if (IsLive()) event.Call(*GetSceneObject());
}

} // namespace engine
