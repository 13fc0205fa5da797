/*
 * Provides the key poses with which gimmicks move. Key times count in seconds from the start of
 * the animation, not from the previous key. Animations that leave the piece in view end in Rest,
 * while LASTHIT, END and FADEOUT end fully transparent and CLOSE ends with no height. The tables
 * are built at the first call and shared by all pieces.
 */
#include "puzzle/pieces/views/GimmickAnime.h"

#include "core/define/Anime.h"

namespace {

// The pose with all defaults. Members that a key does not name also take their defaults, so a key
// does not inherit the turn or scale of the key before.
constexpr PiecePose Rest;

} // namespace

const std::vector<PieceAnime>& GimmickAnime::All() {
    // Swings die away through smaller turns: HIT goes from 5 to -4, 2 and 0. FADEIN needs its key
    // at time 0 to begin invisible.
    static const std::vector<PieceAnime> animes = {
        {HIT,
         "HIT",
         false,
         {{0.04f, {.Scale = {0.88f, 0.88f}, .Turn = 5}, Ease::OutQuad},
          {0.12f, {.Scale = {1.1f, 1.1f}, .Turn = -4}},
          {0.2f, {.Scale = {0.97f, 0.97f}, .Turn = 2}},
          {0.28f, Rest}}},
        // The piece tumbles and shrinks until it is gone.
        {LASTHIT,
         "LASTHIT",
         false,
         {{0.08f, {.Scale = {1.2f, 1.2f}}, Ease::OutQuad},
          {0.2f, {{0, 0.12f}, {1.05f, 1.05f}, -8}},
          {0.45f, {{0, -0.1f}, {0.3f, 0.3f}, 20, 0}, Ease::InQuad}}},
        // The piece draws back slowly, then acts suddenly.
        {ACT,
         "ACT",
         false,
         {{0.2f, PiecePose::Squashed(0.22f), Ease::OutQuad},
          {0.3f, {{0, 0.16f}, {0.9f, 1.22f}}, Ease::OutQuad},
          {0.42f, PiecePose::Squashed(0.08f)},
          {0.55f, Rest}}},
        {END,
         "END",
         false,
         {{0.25f, {{0, 0.25f}, {1.2f, 1.2f}}, Ease::OutQuad}, {0.6f, {{0, 0.4f}, {0.1f, 0.1f}, 180, 0}, Ease::InQuad}}},
        {RUN,
         "RUN",
         true,
         {{0.07f, {{0, 0.07f}, {0.97f, 1.04f}, 4}},
          {0.14f, {{0, 0}, {1.04f, 0.95f}}},
          {0.21f, {{0, 0.07f}, {0.97f, 1.04f}, -4}},
          {0.28f, Rest}}},
        // The piece takes off after the first third, and flies for 0.57 s.
        {JUMP,
         "JUMP",
         false,
         {{0.18f, PiecePose::Squashed(0.2f), Ease::OutQuad},
          {0.45f, {{0, 0.5f}, {0.94f, 1.1f}}, Ease::OutQuad},
          {0.75f, {}, Ease::InQuad},
          {0.82f, PiecePose::Squashed(0.16f)},
          {0.95f, Rest}}},
        {FADEOUT, "FADEOUT", false, {{0.5f, {.Alpha = 0}}}},
        {FADEIN, "FADEIN", false, {{0, {.Alpha = 0}}, {0.5f, Rest}}},
        {BOUNCE,
         "BOUNCE",
         false,
         {{0.07f, PiecePose::Squashed(0.12f), Ease::OutQuad},
          {0.2f, {{0, 0.06f}, {0.97f, 1.05f}, 6}},
          {0.34f, {.Turn = -4}},
          {0.46f, {.Turn = 2}},
          {0.56f, Rest}}},
        {CLOSE, "CLOSE", false, {{0.1f, {.Scale = {1.06f, 0.94f}}}, {0.45f, {.Scale = {0.7f, 0}}, Ease::InQuad}}},
    };
    return animes;
}

const PieceAnime& GimmickAnime::Breathing() {
    // Uses the ID of the ordinary waiting animation and is not part of All(). The cycle ends in
    // Rest at 1.4 s, so it can repeat smoothly.
    static const PieceAnime breathing{static_cast<int32_t>(Define::Anime::PO_ANIMIDX::WAIT),
                                      "WAIT",
                                      true,
                                      {{0.7f, PiecePose::Squashed(0.05f)}, {1.4f, Rest}}};
    return breathing;
}
