#pragma once

#include "puzzle/pieces/PieceAnime.h"

// The animations that only gimmicks have, for PuzzleObject::ChangeAnime(). Without a view, each ends at once.
struct GimmickAnime {
    enum ID : int32_t {
        HIT = 40, // after a hit
        LASTHIT,  // after the last hit
        ACT,      // the gimmick's main action
        END,      // the gimmick leaves the board
        RUN,
        JUMP,
        FADEOUT,
        FADEIN,
        BOUNCE, // sways after a landing
        CLOSE   // a crack closes
    };

    static const std::vector<PieceAnime>& All();
    static const PieceAnime& Breathing(); // idle animation for living things
};
