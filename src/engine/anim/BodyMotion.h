#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Ref.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Vector3.h"

#include <vector>

namespace engine {

class Transform;

// The animation of a skeleton, exported from a modelling program, with a pose for each frame at a constant rate. A
// state of an animator refers to it, and adds events and other tracks:
//     {"Name": "Throw", "Motion": "Cat/throw", "OwnClip": {"Events": [{"Time": 0.4, "Operation": "Release"}]}}
class BodyMotion : public Asset {
public:
    static constexpr float FramesPerSecond = 30;

    // The poses of a bone: a single one if it doesn't move, none if the motion doesn't affect it.
    struct Track {
        Text Bone;
        bool Jumps = false; // no interpolation, as for eyes that are either open or closed
        std::vector<Vector3> Positions, Scales;
        std::vector<Quaternion> Rotations;
    };

    explicit BodyMotion(std::vector<Track> tracks);

    float Length() const { return m_Length; } // in seconds
    const std::vector<Track>& Tracks() const { return m_Tracks; }

    // Returns the object for each track's bone below the root, or null.
    std::vector<Ref<Transform>> FindBones(const Transform& root) const;
    // Blends the bones with the pose at this time. A weight of 1 sets it.
    void Pose(const std::vector<Ref<Transform>>& bones, float time, float weight) const;

private:
    std::vector<Track> m_Tracks;
    float m_Length = 0;
};

} // namespace engine
