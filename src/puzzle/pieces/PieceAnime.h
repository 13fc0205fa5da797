#pragma once

#include "core/Prelude.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector2.h"

#include <vector>

// How the picture of a piece stands off from its place.
struct PiecePose {
    Vector2 Move;
    Vector2 Scale{1, 1};
    float Turn = 0; // degrees, against the clock
    float Alpha = 1;

    static PiecePose Between(const PiecePose& from, const PiecePose& to, float share);
    // Pressed together from above, on the ground; the width grows by as much as the height goes.
    static constexpr PiecePose Squashed(float by, float height = 0) {
        return {{0, height - by / 2}, {1 + by * 0.8f, 1 - by}};
    }
};

// An animation of pieces: poses, and when each is reached.
//     static const std::vector<PieceAnime> Animes = {{ID::OPEN, "Open", false, {{0.1f, {.Scale = {1.2f, 0.8f}}},
//     {0.3f}}}};
struct PieceAnime {
    struct Key {
        float Time = 0;
        PiecePose Pose;
        Ease Way = Ease::InOutSine; // to it
    };

    int32_t Index = 0;
    Text Name;
    bool Loops = false;
    std::vector<Key> Keys;

    // It begins with the pose that the piece has at the moment.
    PiecePose At(float time, const PiecePose& start) const;
    float Length() const { return Keys.empty() ? 0 : Keys.back().Time; }

    static const PieceAnime* Find(const std::vector<PieceAnime>& among, int32_t index);
    // What every piece can do, by PO_ANIMIDX.
    static const std::vector<PieceAnime>& Common();
};
