/*
 * Keeps the place in a clip, collects the events that it passes, and writes the pose. Start resets
 * everything, Advance moves the place without touching any object, and Pose applies it. The first
 * Pose after a Start looks up the objects and keeps them, so later calls must use the same root.
 */
#include "engine/anim/ClipRun.h"

#include "engine/files/Log.h"
#include "engine/objects/Transform.h"

#include <cmath>

namespace engine {

namespace {

// A shorter clip is a single pose.
constexpr float ShortestLength = 1e-4f;

} // namespace

bool ClipRun::HasLength() const { return m_Clip && m_Clip->Length() >= ShortestLength; }

void ClipRun::Start(Shared<AnimationClip> clip, bool loops, double passes) {
    m_Clip = std::move(clip);
    m_Loops = loops;
    m_Passes = HasLength() ? passes : std::max(passes, 1.0);
    m_Fresh = true;
    m_Bound = false;
}

void ClipRun::Advance(double seconds, std::vector<ClipEvent>* events) {
    // Without progress the run stays fresh, so events at the starting point wait until time
    // passes.
    if (seconds <= 0) return;
    const double from = m_Passes;
    m_Passes += HasLength() ? seconds / m_Clip->Length() : seconds;
    if (events && m_Clip && !m_Clip->Events().IsEmpty()) CollectEvents(from, *events);
    m_Fresh = false;
}

void ClipRun::CollectEvents(double from, std::vector<ClipEvent>& events) const {
    const double length = HasLength() ? m_Clip->Length() : 0;
    const bool repeats = m_Loops && length > 0;
    // The end of a loop is also the start of the next one, and both may have events.
    const double first = repeats ? std::max(0.0, std::floor(from) - 1) : 0, last = repeats ? std::floor(m_Passes) : 0;
    for (double pass = first; pass <= last; ++pass) {
        for (const ClipEvent& event : m_Clip->Events()) {
            const double share = length > 0 ? std::clamp(event.Time / length, 0.0, 1.0) : 1;
            const double at = pass + share;
            // Only a fresh run includes its starting point. Afterwards, an event exactly between
            // two steps belongs to the first one and isn't raised twice.
            if ((m_Fresh ? at >= from : at > from) && at <= m_Passes) events.push_back(event);
        }
    }
}

void ClipRun::ReportMissing(const Transform& root, const AnimationTrack& track) const {
    const Text field = track.Component.IsEmpty() ? track.Field : track.Component + "." + track.Field;
    Log::Counted(Log::Level::Warning, (root.GetSceneObject()->Path() + ": the clip " + m_Clip->Name() +
                                       " finds nothing to change at \"" + track.Path + "\", " + field)
                                          .View());
}

void ClipRun::Pose(Transform& root, float weight) {
    if (!m_Clip || (m_Clip->Tracks().IsEmpty() && !m_Clip->GetMotion())) return;
    const List<AnimationTrack>& tracks = m_Clip->Tracks();
    if (!m_Bound) {
        // Binding once also means that a missing target is reported once per start, not in each
        // frame. Its value stays in the list, since the values share their index with the tracks.
        m_Bound = true;
        m_Values.clear();
        for (const AnimationTrack& track : tracks)
            if (!m_Values.emplace_back(root, track).IsFound()) ReportMissing(root, track);
        if (m_Clip->GetMotion()) m_Bones = m_Clip->GetMotion()->FindBones(root);
    }
    // At 2.25 passes, a loop shows the pose at a quarter of the clip, while a clip without a loop
    // holds its end.
    const double share = m_Loops && HasLength() ? m_Passes - std::floor(m_Passes) : std::min(m_Passes, 1.0);
    const float time = static_cast<float>(share * m_Clip->Length());
    if (m_Clip->GetMotion()) m_Clip->GetMotion()->Pose(m_Bones, time, weight);
    for (size_t i = 0; i < m_Values.size(); ++i) m_Values[i].Write(tracks[static_cast<int>(i)], time, weight);
}

} // namespace engine
