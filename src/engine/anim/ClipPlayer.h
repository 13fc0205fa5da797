#pragma once

#include "engine/anim/Animated.h"
#include "engine/anim/ClipRun.h"

namespace engine {

// Plays single clips by name, without a controller.
class ClipPlayer : public Animated {
public:
    const List<Shared<AnimationClip>>& Clips() const { return m_Clips; }
    void AddClip(Shared<AnimationClip> clip) { m_Clips.Add(std::move(clip)); }

    // Plays a clip from the start. Returns false if there is no clip with this name.
    bool Play(std::string_view name, bool loops = false);
    // Stops the clip at its current pose.
    void Stop() { m_Playing = false; }
    bool IsPlaying() const { return m_Playing; }

private:
    void Step(float seconds) override;

    List<Shared<AnimationClip>> m_Clips = List<Shared<AnimationClip>>::Empty();
    ClipRun m_Run;
    bool m_Loops = false;
    bool m_Playing = false;

    DESCRIBED(ClipPlayer);
};

} // namespace engine
