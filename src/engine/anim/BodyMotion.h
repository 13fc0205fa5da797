#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Ref.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Vector3.h"

#include <vector>

namespace engine {

class Transform;

// How the bones of a body move, as a modelling program has recorded it: a pose for each frame, all of them at the same
// pace. A state of an animator names it, and adds what else its clip does:
//     {"Name": "Throw", "Motion": "Cat/throw", "OwnClip": {"Events": [{"Time": 0.4, "Operation": "Release"}]}}
class BodyMotion : public Asset {
public:
    static constexpr float FramesPerSecond = 30;

    // One pose where a bone holds still; none where the motion leaves it alone.
    struct Track {
        Text Bone;
        bool Jumps = false; // from one pose to the next, as eyes do that are open or closed
        std::vector<Vector3> Positions, Scales;
        std::vector<Quaternion> Rotations;
    };

    explicit BodyMotion(std::vector<Track> tracks);

    float Length() const { return m_Length; } // in seconds
    const std::vector<Track>& Tracks() const { return m_Tracks; }

    // The object of each track's bone below the root, or none.
    std::vector<Ref<Transform>> FindBones(const Transform& root) const;
    // Brings them towards the pose of this time; a weight of 1 reaches it.
    void Pose(const std::vector<Ref<Transform>>& bones, float time, float weight) const;

private:
    std::vector<Track> m_Tracks;
    float m_Length = 0;
};

} // namespace engine
