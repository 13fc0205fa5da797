#pragma once

#include <cstdint>

namespace engine {

// A colour as pixels hold it, 0 to 255.
struct Color32 {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;

    friend constexpr bool operator==(Color32 a, Color32 b) = default;
};

} // namespace engine
