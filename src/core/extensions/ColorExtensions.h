#pragma once

#include "core/Prelude.h"
#include "engine/values/Color.h"

namespace Extensions {

// These convert between colours and numbers. The functions are named after the number's bytes, from the highest to the
// lowest; X is an unused byte.
//     ToXRGB(0xFF8000)     orange
Color ToRGBX(uint32_t val);
Color ToXRGB(uint32_t val);
Color ToRGB(uint32_t arg); // the same as ToXRGB
Color ToRGBA(uint32_t val);
Color ToARGB(uint32_t val);
// Truncates each part to a byte. The parts must be from 0 to 1.
uint32_t ToRGBA(Color v);
uint32_t ToARGB(Color v);
uint32_t ToRGBA(Color32 v);
uint32_t ToARGB(Color32 v);

// Scales the colour, as a vector, to length 1. Returns NaNs for black.
Color NormalizeRGB(Color v);
Color Pow(Color v, float p);
// Interpolates in a list of colours: 1.5 is half way from the second to the third. Returns a transparent colour for an
// empty list.
Color Lerp(const List<Color>& v, float t);
// Changes each part towards arg by at most t.
Color MoveTowards(Color v, Color arg, float t);

} // namespace Extensions
