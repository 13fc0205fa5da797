/*
 * Turns the frames of a motion into a pose at any time and blends it into the bones. FindBones
 * returns one entry for each track, and Pose relies on that order, so its list must come from the
 * same motion. An empty list of positions, rotations or scales leaves that part of the bone alone.
 */
#include "engine/anim/BodyMotion.h"

#include "engine/objects/Transform.h"

#include <algorithm>

namespace engine {

namespace {

// Interpolates between the two poses around a frame.
template <class T, class Mix>
T At(const std::vector<T>& poses, float frame, Mix mix) {
    // Beyond the end, the last pose holds: with 10 poses, frame 12.5 gives pose 9. The list
    // mustn't be empty, or the subtraction would wrap around.
    const size_t before = std::min(static_cast<size_t>(frame), poses.size() - 1);
    if (before + 1 >= poses.size()) return poses[before];
    return mix(poses[before], poses[before + 1], frame - static_cast<float>(before));
}

Vector3 MixPlaces(Vector3 a, Vector3 b, float share) { return a + (b - a) * share; }

// Searches depth first, so a match below the first child wins over the second child itself.
Ref<Transform> FindBelow(const Transform& root, const Text& name) {
    for (const Ref<Transform>& child : root.Children()) {
        if (child->Name() == name) return child;
        if (const Ref<Transform> found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

} // namespace

BodyMotion::BodyMotion(std::vector<Track> tracks) : m_Tracks(std::move(tracks)) {
    size_t frames = 1;
    for (const Track& track : m_Tracks)
        frames = std::max({frames, track.Positions.size(), track.Rotations.size(), track.Scales.size()});
    // The time runs between frames, so 31 frames last 1 second and a single pose lasts 0.
    m_Length = static_cast<float>(frames - 1) / FramesPerSecond;
}

std::vector<Ref<Transform>> BodyMotion::FindBones(const Transform& root) const {
    std::vector<Ref<Transform>> bones;
    for (const Track& track : m_Tracks) bones.push_back(FindBelow(root, track.Bone));
    return bones;
}

void BodyMotion::Pose(const std::vector<Ref<Transform>>& bones, float time, float weight) const {
    const float frame = std::max(time, 0.0f) * FramesPerSecond;
    for (size_t i = 0; i < m_Tracks.size(); ++i) {
        Transform* bone = bones[i].Get();
        const Track& track = m_Tracks[i];
        // A jumping track can't be mixed, so it applies in full from half the weight on.
        if (!bone || (track.Jumps && weight < 0.5f)) continue;
        // Rounds up slightly, so that errors of float times don't select the previous pose.
        const float at = track.Jumps ? std::floor(frame + 0.01f) : frame, share = track.Jumps ? 1 : weight;
        if (!track.Positions.empty())
            bone->SetLocalPosition(MixPlaces(bone->LocalPosition(), At(track.Positions, at, MixPlaces), share));
        if (!track.Rotations.empty()) {
            const Quaternion to = At(track.Rotations, at, [](auto& a, auto& b, float t) { return Lerp(a, b, t); });
            bone->SetLocalRotation(share < 1 ? Lerp(bone->LocalRotation(), to, share) : to);
        }
        if (!track.Scales.empty())
            bone->SetLocalScale(MixPlaces(bone->LocalScale(), At(track.Scales, at, MixPlaces), share));
    }
}

} // namespace engine
