#pragma once

#include "core/Prelude.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector2.h"

#include <vector>

// Offsets of a piece's sprite from its normal position, size, rotation and opacity.
struct PiecePose {
    Vector2 Move;
    Vector2 Scale{1, 1};
    float Turn = 0; // degrees, counterclockwise
    float Alpha = 1;

    static PiecePose Between(const PiecePose& from, const PiecePose& to, float share);
    // Returns a pose that is squashed from above and stands on the ground. The width grows as the height shrinks.
    static constexpr PiecePose Squashed(float by, float height = 0) {
        return {{0, height - by / 2}, {1 + by * 0.8f, 1 - by}};
    }
};

// An animation for pieces: a list of poses, with the time at which each is reached.
//     static const std::vector<PieceAnime> Animes = {{ID::OPEN, "Open", false, {{0.1f, {.Scale = {1.2f, 0.8f}}},
//     {0.3f}}}};
struct PieceAnime {
    struct Key {
        float Time = 0;
        PiecePose Pose;
        Ease Way = Ease::InOutSine; // for the way to this pose
    };

    int32_t Index = 0;
    Text Name;
    bool Loops = false;
    std::vector<Key> Keys;

    // Returns the pose at this time. The animation begins with the piece's current pose, start.
    PiecePose At(float time, const PiecePose& start) const;
    float Length() const { return Keys.empty() ? 0 : Keys.back().Time; }

    static const PieceAnime* Find(const std::vector<PieceAnime>& among, int32_t index);
    // Returns the animations that all pieces have, by PO_ANIMIDX.
    static const std::vector<PieceAnime>& Common();
};
