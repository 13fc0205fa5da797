#pragma once

#include "core/define/Puzzle.h"

// The effect and the sound for a crushed piece of a certain kind.
struct CrushLook {
    int32_t Effect = 0; // asset keys, 0 for none
    int32_t Sound = 0;
    float Volume = 100;

    static const CrushLook& Of(Define::Puzzle::PO_KIND kind);
};
