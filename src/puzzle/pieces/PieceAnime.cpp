/*
 * Describes the movements of pieces as lists of poses with times, and works out the pose for a
 * given moment. Common holds the shared list, Find picks an animation from a list by its index,
 * and At blends two neighbouring poses through Between. Key times count from the start of the
 * animation, not from the key before. The first pose comes from the caller, so an animation can
 * set in from whatever pose the piece is in.
 */
#include "puzzle/pieces/PieceAnime.h"

#include "core/define/Anime.h"

using ID = Define::Anime::PO_ANIMIDX;

// The share isn't limited to 1. An ease that overshoots, such as OutBack, thus goes past the
// target for a moment: from scale 1 to 1.15, a share of 1.1 gives 1.165.
PiecePose PiecePose::Between(const PiecePose& from, const PiecePose& to, float share) {
    return {from.Move + (to.Move - from.Move) * share, from.Scale + (to.Scale - from.Scale) * share,
            from.Turn + (to.Turn - from.Turn) * share, from.Alpha + (to.Alpha - from.Alpha) * share};
}

PiecePose PieceAnime::At(float time, const PiecePose& start) const {
    const PiecePose* from = &start;
    float begin = 0;
    for (const Key& key : Keys) {
        // At 0.11 in TAP, the keys at 0.06 and 0.16 surround the time, so the share before easing
        // is 0.05 / 0.1 = 0.5. Keys must be in ascending order. One at time 0, as in BIRTH, is
        // passed over without a division and simply replaces the start pose.
        if (time < key.Time)
            return PiecePose::Between(*from, key.Pose, Eased(key.Way, (time - begin) / (key.Time - begin)));
        from = &key.Pose;
        begin = key.Time;
    }
    // Past the last key, its pose holds, even in an animation that loops; At doesn't wrap the
    // time. Without keys, the start pose comes back.
    return *from;
}

// The pointer leads into the given vector, so it is valid only while that vector stays unchanged.
// It is null if no entry has the index.
const PieceAnime* PieceAnime::Find(const std::vector<PieceAnime>& among, int32_t index) {
    for (const PieceAnime& anime : among)
        if (anime.Index == index) return &anime;
    return nullptr;
}

namespace {

constexpr PiecePose Rest;

PieceAnime Make(ID index, std::vector<PieceAnime::Key> keys, bool loops = false) {
    return {static_cast<int32_t>(index), EnumName(index), loops, std::move(keys)};
}

// Returns two hops towards the neighbour with which the piece would match, so that the player notices the pair.
PieceAnime Appeal(ID index, float x, float y) {
    // For a neighbour on the right, the piece moves 0.13 out while widening to 1.06, then swings
    // back to -0.0325 before the second hop. The last two keys are both Rest, which makes a pause
    // from 0.72 to 1.3.
    constexpr float Far = 0.13f;
    const PiecePose out{Vector2(x, y) * Far, {1 + 0.06f * std::abs(x), 1 + 0.06f * std::abs(y)}},
        back{Vector2(x, y) * (-0.25f * Far)};
    return Make(index,
                {{0.16f, out, Ease::OutQuad}, {0.34f, back}, {0.5f, out, Ease::OutQuad}, {0.72f, Rest}, {1.3f, Rest}});
}

} // namespace

const std::vector<PieceAnime>& PieceAnime::Common() {
    // Gives the diagonal directions a length of 1, so that these hops go as far as the straight
    // ones: about 0.092 along each axis.
    constexpr float Diagonal = 0.7071f;
    // Built on the first call and kept, so that pointers from Find into this list stay valid.
    // Entries that don't end in Rest hold their last pose: FLOAT stays at 1.15 times the size, and
    // FLOATEND leads back from there.
    static const std::vector<PieceAnime> animes = {
        Make(ID::WAIT, {{0.1f, Rest}}),
        Make(ID::TAP,
             {{0.06f, {.Scale = {0.88f, 0.88f}}, Ease::OutQuad}, {0.16f, {.Scale = {1.1f, 1.1f}}}, {0.26f, Rest}}),
        // The piece swells for a moment, then bursts.
        Make(ID::CRUSH, {{0.06f, {.Scale = {1.16f, 1.16f}}, Ease::OutQuad},
                         {0.2f, {.Scale = {0.2f, 0.2f}, .Turn = 14, .Alpha = 0}, Ease::InQuad}}),
        Make(ID::FLOAT, {{0.25f, {.Scale = {1.15f, 1.15f}}, Ease::OutBack}}),
        Make(ID::FLOATEND, {{0.2f, Rest, Ease::InQuad}}),
        Make(ID::OFFWAIT, {{0.15f, Rest}}),
        Make(ID::SHAKE,
             {{0.05f, {.Turn = 7}}, {0.13f, {.Turn = -7}}, {0.21f, {.Turn = 5}}, {0.29f, {.Turn = -3}}, {0.35f, Rest}}),
        // A deep breath with a wobble.
        Make(ID::APPEAL, {{0.14f, PiecePose::Squashed(0.14f), Ease::OutQuad},
                          {0.32f, {{0, 0.1f}, {0.94f, 1.1f}}, Ease::OutQuad},
                          {0.5f, PiecePose::Squashed(0.1f), Ease::InQuad},
                          {0.64f, {{0, 0.02f}, {0.98f, 1.03f}}},
                          {0.8f, Rest}}),
        Make(ID::SMALL, {{0.2f, {.Scale = {0.0f, 0.0f}}, Ease::InBack}}),
        Make(ID::CLEAR, {{0.15f, {.Alpha = 0}}}),
        Make(ID::SMALLRET, {{0.25f, Rest, Ease::OutBack}}),
        Make(ID::BIRTH, {{0, {.Scale = {0.1f, 0.1f}}},
                         {0.16f, {.Scale = {1.18f, 1.18f}}, Ease::OutQuad},
                         {0.26f, {.Scale = {0.95f, 0.95f}}},
                         {0.34f, Rest}}),
        Make(ID::SPRING_WATER_RISE, {{0.2f, {{0, 0.12f}, {0.96f, 1.06f}}, Ease::OutQuad}}),
        Make(ID::SPRING_WATER_WAIT, {{0.4f, {{0, 0.16f}}}, {0.8f, {{0, 0.12f}}}}, true),
        Make(ID::SPRING_WATER_FALL, {{0.12f, Rest, Ease::InQuad}, {0.18f, PiecePose::Squashed(0.12f)}, {0.28f, Rest}}),
        // The piece is squashed on the ground, stretches and comes to rest.
        Make(ID::LANDING, {{0.05f, PiecePose::Squashed(0.2f), Ease::OutQuad},
                           {0.15f, {{0, 0.035f}, {0.95f, 1.07f}}},
                           {0.24f, PiecePose::Squashed(0.05f)},
                           {0.31f, Rest}}),
        Make(
            ID::LANDING_S,
            {{0.04f, PiecePose::Squashed(0.1f), Ease::OutQuad}, {0.12f, {{0, 0.015f}, {0.98f, 1.03f}}}, {0.19f, Rest}}),
        Make(ID::RIRE2_FALL, {{0.1f, {.Scale = {0.92f, 1.1f}}}}),
        Appeal(ID::APPEAL_U, 0, 1),
        Appeal(ID::APPEAL_D, 0, -1),
        Appeal(ID::APPEAL_L, -1, 0),
        Appeal(ID::APPEAL_R, 1, 0),
        Appeal(ID::APPEAL_UL, -Diagonal, Diagonal),
        Appeal(ID::APPEAL_UR, Diagonal, Diagonal),
        Appeal(ID::APPEAL_DL, -Diagonal, -Diagonal),
        Appeal(ID::APPEAL_DR, Diagonal, -Diagonal),
    };
    return animes;
}
