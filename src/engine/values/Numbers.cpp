/*
 * Rounds in double first and leaves NaN and values out of range to ToInt.
 */
#include "engine/values/Numbers.h"

#include "engine/values/Error.h"

#include <cmath>

namespace engine {

void ThrowDivision() { ThrowError(ErrorKind::Division, "a division by zero"); }

int32_t FloorToInt(double value) { return ToInt(std::floor(value)); }
int32_t CeilToInt(double value) { return ToInt(std::ceil(value)); }
// In the default rounding mode, 2.5 gives 2 and 3.5 gives 4.
int32_t RoundToInt(double value) { return ToInt(std::nearbyint(value)); }

} // namespace engine
