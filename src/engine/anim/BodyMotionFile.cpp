/*
 * Converts motions to and from a MessagePack file that holds the poses of a track as blocks of
 * bytes. WriteMotion and ReadMotion mirror each other and must change together. MotionReader
 * connects the reading to the assets: Decode makes the motion, and Finish hands it out.
 */
#include "engine/anim/BodyMotionFile.h"

#include "engine/anim/BodyMotion.h"
#include "engine/assets/AssetReader.h"
#include "engine/describe/Block.h"
#include "engine/describe/MessagePack.h"

namespace engine {

namespace {

// WriteMotion fills the fields by position. Three of them have the same type, so a changed order
// would compile but mix up the data.
struct PackedTrack {
    Text Bone;
    bool Jumps = false;
    Bytes Positions, Rotations, Scales;
    DESCRIBED(PackedTrack);
};
DESCRIBE(PackedTrack, FIELD(Bone), FIELD(Jumps), FIELD(Positions), FIELD(Rotations), FIELD(Scales));

struct PackedMotion {
    List<PackedTrack> Tracks = List<PackedTrack>::Empty();
    DESCRIBED(PackedMotion);
};
DESCRIBE(PackedMotion, FIELD(Tracks));

struct MotionReader : AssetReader {
    void Decode(Bytes content) override { Made = ReadMotion(content); }
    Shared<Asset> Finish(const AssetLinks&) override { return Made; }

    Shared<BodyMotion> Made;
};
const AssetFormat<MotionReader> s_Motions("Motion", ".motion");

// Rotations make up most of a file; 16 bits per number are more than precise enough.
using SmallRotation = std::array<int16_t, 4>;
// Maps the range from -1 to 1 to whole numbers: 0.5 becomes 16384, which is read back as about
// 0.500015.
constexpr float One = 32767;

} // namespace

Bytes WriteMotion(const BodyMotion& motion) {
    PackedMotion packed;
    for (const BodyMotion::Track& track : motion.Tracks()) {
        std::vector<SmallRotation> rotations;
        for (const Quaternion& each : track.Rotations) {
            // Normalizing keeps each part between -1 and 1, or the product might not fit into 16
            // bits.
            const Quaternion to = each.Normalized();
            const auto small = [](float part) { return static_cast<int16_t>(std::lround(part * One)); };
            rotations.push_back({small(to.x), small(to.y), small(to.z), small(to.w)});
        }
        packed.Tracks.Add(
            {track.Bone, track.Jumps, ToBlock(track.Positions), ToBlock(rotations), ToBlock(track.Scales)});
    }
    return MessagePack::Write(packed);
}

Shared<BodyMotion> ReadMotion(ByteView file) {
    std::vector<BodyMotion::Track> tracks;
    for (const PackedTrack& packed : MessagePack::Read<PackedMotion>(file).Tracks) {
        BodyMotion::Track& track = tracks.emplace_back();
        track.Bone = packed.Bone;
        track.Jumps = packed.Jumps;
        track.Positions = FromBlock<Vector3>(packed.Positions);
        track.Scales = FromBlock<Vector3>(packed.Scales);
        // The rotations aren't normalized again, so rounding leaves their length only close to 1.
        for (const SmallRotation& small : FromBlock<SmallRotation>(packed.Rotations))
            track.Rotations.push_back({small[0] / One, small[1] / One, small[2] / One, small[3] / One});
    }
    return New<BodyMotion>(std::move(tracks));
}

} // namespace engine
