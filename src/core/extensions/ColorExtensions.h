#pragma once

#include "core/Prelude.h"
#include "engine/values/Color.h"

namespace Extensions {

// Colours as one number, their bytes named from the highest to the lowest; X is a byte that does not matter.
//     ToXRGB(0xFF8000)     orange
Color ToRGBX(uint32_t val);
Color ToXRGB(uint32_t val);
Color ToRGB(uint32_t arg); // as ToXRGB
Color ToRGBA(uint32_t val);
Color ToARGB(uint32_t val);
// Cut to whole bytes. The parts must lie between 0 and 1.
uint32_t ToRGBA(Color v);
uint32_t ToARGB(Color v);
uint32_t ToRGBA(Color32 v);
uint32_t ToARGB(Color32 v);

// The colour's direction, of length 1; black has none and gives non-numbers.
Color NormalizeRGB(Color v);
Color Pow(Color v, float p);
// A place between the colours of a row: 1.5 lies half way from the second to the third. Clear for an empty one.
Color Lerp(const List<Color>& v, float t);
// Each part by no more than t.
Color MoveTowards(Color v, Color arg, float t);

} // namespace Extensions
