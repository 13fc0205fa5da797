#pragma once

#include "engine/anim/AnimationTrack.h"
#include "engine/anim/BodyMotion.h"
#include "engine/anim/ClipEvent.h"
#include "engine/assets/Asset.h"

namespace engine {

// What an animation does over its time to the objects below its animator. All animators that play it share it, so an
// event that code adds is there for the whole process.
class AnimationClip : public Asset {
public:
    AnimationClip() = default;
    AnimationClip(Text name, float length) : m_Length(length) { SetName(std::move(name)); }

    float Length() const { return m_Length; } // in seconds
    float FrameRate() const { return m_FrameRate; }

    // Of the bones below the animator's object, or none. A clip without a length takes that of its motion.
    const Shared<BodyMotion>& GetMotion() const { return m_Motion; }
    void SetMotion(Shared<BodyMotion> motion);
    const List<AnimationTrack>& Tracks() const { return m_Tracks; }
    void AddTrack(AnimationTrack track) { m_Tracks.Add(std::move(track)); }
    // In the order of their times.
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
