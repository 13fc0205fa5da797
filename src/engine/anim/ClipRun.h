#pragma once

#include "engine/anim/AnimatedValue.h"
#include "engine/anim/AnimationClip.h"

#include <vector>

namespace engine {

// The playback of a clip.
class ClipRun {
public:
    // Starts at this point, in multiples of the clip's length.
    void Start(Shared<AnimationClip> clip, bool loops, double passes);
    // Advances the time, and adds the events that it passes.
    void Advance(double seconds, std::vector<ClipEvent>* events);
    // Blends everything below the root with the clip's current pose. A weight of 1 sets it.
    void Pose(Transform& root, float weight);

    const Shared<AnimationClip>& Clip() const { return m_Clip; }
    // The time in multiples of the clip's length; it keeps growing beyond 1. A clip without a length has ended from the
    // start.
    double Passes() const { return m_Passes; }

private:
    bool HasLength() const;
    void ReportMissing(const Transform& root, const AnimationTrack& track) const;
    void CollectEvents(double from, std::vector<ClipEvent>& events) const;

    Shared<AnimationClip> m_Clip;
    double m_Passes = 1;
    bool m_Loops = false;
    bool m_Fresh = true; // whether an event at time 0 is still to be raised
    bool m_Bound = false;
    std::vector<AnimatedValue> m_Values; // one for each track
    std::vector<Ref<Transform>> m_Bones; // the bones of the clip's motion
};

} // namespace engine
