#pragma once

#include "engine/anim/AnimationTrack.h"
#include "engine/anim/BodyMotion.h"
#include "engine/anim/ClipEvent.h"
#include "engine/assets/Asset.h"

namespace engine {

// The changes that an animation makes over time to the objects below its animator. All animators share the clip, so an
// event that code adds affects all of them until the process ends.
class AnimationClip : public Asset {
public:
    AnimationClip() = default;
    AnimationClip(Text name, float length) : m_Length(length) { SetName(std::move(name)); }

    float Length() const { return m_Length; } // in seconds
    float FrameRate() const { return m_FrameRate; }

    // The animation of the bones, or null. A clip without a length has that of its motion.
    const Shared<BodyMotion>& GetMotion() const { return m_Motion; }
    void SetMotion(Shared<BodyMotion> motion);
    const List<AnimationTrack>& Tracks() const { return m_Tracks; }
    void AddTrack(AnimationTrack track) { m_Tracks.Add(std::move(track)); }
    // Sorted by time.
    const List<ClipEvent>& Events() const { return m_Events; }
    void AddEvent(ClipEvent event);

    void AfterRead();

private:
    float m_Length = 0;
    float m_FrameRate = 60;
    Shared<BodyMotion> m_Motion;
    List<AnimationTrack> m_Tracks = List<AnimationTrack>::Empty();
    List<ClipEvent> m_Events = List<ClipEvent>::Empty();

    DESCRIBED(AnimationClip);
};

} // namespace engine
