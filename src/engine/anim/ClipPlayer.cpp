/*
 * Finds a clip by name and lets a ClipRun advance and pose it until it ends or is stopped.
 */
#include "engine/anim/ClipPlayer.h"

#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(ClipPlayer, FIELD_AS(m_Clips, "Clips"));

bool ClipPlayer::Play(std::string_view name, bool loops) {
    const Shared<AnimationClip>* clip =
        m_Clips.Find([&](const Shared<AnimationClip>& each) { return each && each->Name() == name; });
    if (!clip) return false;
    m_Run.Start(*clip, loops, 0);
    m_Loops = loops;
    m_Playing = true;
    return true;
}

void ClipPlayer::Step(float seconds) {
    if (!m_Playing) return;
    std::vector<ClipEvent> events;
    m_Run.Advance(seconds, &events);
    m_Run.Pose(*GetTransform(), 1);
    m_Playing = m_Loops || m_Run.Passes() < 1;
    // Comes last, so that a handler's call of Play or Stop isn't overwritten by the line above.
    Raise(events);
}

} // namespace engine
