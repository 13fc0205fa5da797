/*
 * Gives special pieces a larger starting pose, sparks and an idle loop chosen by template.
 * FindAnime() replaces just the waiting animation and leaves other indices to the base class, so
 * callers use the same index for each type. ResetDisplay() uncovers the sparks, so a cover has to
 * be set again after it.
 */
#include "puzzle/pieces/PuzzleObjectGOSpecial.h"

#include "core/define/Anime.h"
#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "engine/draw/ParticleSystem.h"

using Kind = Define::Puzzle::PO_TEMPLATE_KIND;

COMPONENT(PuzzleObjectGOSpecial, BASE(PuzzleObjectGO), FIELD_AS(mPSRs, "Sparks"));

void PuzzleObjectGOSpecial::Init() {
    // Set before the base Init(), so that an animation started from there on begins at this size.
    SetPose({.Scale = {1.5f, 1.5f}});
    PuzzleObjectGO::Init();
}

void PuzzleObjectGOSpecial::ResetDisplay() {
    PuzzleObjectGO::ResetDisplay();
    Cover(false);
}

void PuzzleObjectGOSpecial::Cover(bool covered) {
    // Switches the whole object, so the particle systems below it follow.
    if (mPSRs) mPSRs->GetSceneObject()->SetActive(!covered);
}

// Each type of special piece has its own idle animation.
const PieceAnime* PuzzleObjectGOSpecial::FindAnime(int32_t animidx) const {
    constexpr PiecePose Rest;
    const auto idle = [](Kind kind, std::vector<PieceAnime::Key> keys) {
        return PieceAnime{static_cast<int32_t>(kind), "WAIT", true, std::move(keys)};
    };
    // The index is the template kind here, not a PO_ANIMIDX. ROCKET_H, for example, is 0.035 to
    // one side at 0.5 seconds and as far to the other at 1.
    static const std::vector<PieceAnime> idles = {
        idle(Kind::ROCKET_H, {{0.5f, {{0.035f, 0}, {1.04f, 0.97f}}}, {1, {{-0.035f, 0}, {1.04f, 0.97f}}}}),
        idle(Kind::ROCKET_V, {{0.5f, {{0, 0.035f}, {0.97f, 1.04f}}}, {1, {{0, -0.035f}, {0.97f, 1.04f}}}}),
        idle(Kind::BOMB, {{0.45f, {.Scale = {1.05f, 1.05f}}}, {0.9f, Rest}}),
        idle(Kind::BOMB2, {{0.3f, {.Scale = {1.07f, 1.07f}}}, {0.6f, Rest}}),
        idle(Kind::BOOMERANG, {{0.6f, {.Turn = 6}}, {1.2f, {.Turn = -6}}}),
        idle(Kind::HORN, {{0.7f, {{0, 0.03f}, {1.03f, 1.03f}, 3}}, {1.4f, {{0, 0}, {1, 1}, -3}}}),
    };
    if (animidx == static_cast<int32_t>(Define::Anime::PO_ANIMIDX::WAIT))
        if (const PieceAnime* own = PieceAnime::Find(idles, static_cast<int32_t>(nowTemplateKind))) return own;
    return PuzzleObjectGO::FindAnime(animidx);
}
