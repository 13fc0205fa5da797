#pragma once

#include "engine/anim/AnimatedValue.h"
#include "engine/anim/AnimationClip.h"

#include <vector>

namespace engine {

// One playing of a clip.
class ClipRun {
public:
    // From this point on, in passes of the clip.
    void Start(Shared<AnimationClip> clip, bool loops, double passes);
    // Adds the events that it comes by.
    void Advance(double seconds, std::vector<ClipEvent>* events);
    // Brings everything below the root towards the clip's present state; a weight of 1 reaches it.
    void Pose(Transform& root, float weight);

    const Shared<AnimationClip>& Clip() const { return m_Clip; }
    // Goes on past 1. Without a length the first pass has ended from the start.
    double Passes() const { return m_Passes; }

private:
    bool HasLength() const;
    void ReportMissing(const Transform& root, const AnimationTrack& track) const;
    void CollectEvents(double from, std::vector<ClipEvent>& events) const;

    Shared<AnimationClip> m_Clip;
    double m_Passes = 1;
    bool m_Loops = false;
    bool m_Fresh = true; // an event at the very start is still to come
    bool m_Bound = false;
    std::vector<AnimatedValue> m_Values; // one for each track
    std::vector<Ref<Transform>> m_Bones; // of the clip's motion
};

} // namespace engine
