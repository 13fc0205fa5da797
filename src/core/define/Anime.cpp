/*
 * Maps an animation index to its mode by two ranges, both ends included. Indexes outside them give
 * PUZZLE.
 */
#include "core/define/Anime.h"

namespace Define::Anime {

PATNER_ANIMMODE GetAnimeMode(PATNER_ANIMIDX animidx) {
    // Depends on the order in which PATNER_ANIMIDX declares its values.
    if (animidx >= PATNER_ANIMIDX::C_STAY1 && animidx <= PATNER_ANIMIDX::C_STOPR) return PATNER_ANIMMODE::CITY;
    if (animidx >= PATNER_ANIMIDX::S_PAUSE1 && animidx <= PATNER_ANIMIDX::S_PAUSE5) return PATNER_ANIMMODE::PHOTO;
    return PATNER_ANIMMODE::PUZZLE;
}

} // namespace Define::Anime
