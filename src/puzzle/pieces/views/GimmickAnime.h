#pragma once

#include "puzzle/pieces/PieceAnime.h"

// What gimmicks do besides what every piece can, in PuzzleObject::ChangeAnime(). Without a view each ends at once.
struct GimmickAnime {
    enum ID : int32_t {
        HIT = 40, // it has taken a hit
        LASTHIT,  // the one that was too much
        ACT,      // it does what it is there for
        END,      // it leaves the board
        RUN,
        JUMP,
        FADEOUT,
        FADEIN,
        BOUNCE, // it has landed, and sways
        CLOSE   // a crack heals
    };

    static const std::vector<PieceAnime>& All();
    static const PieceAnime& Breathing(); // how something alive waits
};
