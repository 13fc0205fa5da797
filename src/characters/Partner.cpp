/*
 * Tells whether a partner rests, which means that its current animation is NONE, IDLE1 or IDLE2.
 */
#include "characters/Partner.h"

#include "core/define/Anime.h"

COMPONENT(Partner, BASE(PartnerBase), FIELD(mCharacterID), FIELD(mHeight));

bool Partner::IsWaitAnime() const {
    using enum Define::Anime::PATNER_ANIMIDX;
    const auto now = static_cast<Define::Anime::PATNER_ANIMIDX>(GetNowAnime());
    return now == NONE || now == IDLE1 || now == IDLE2;
}
