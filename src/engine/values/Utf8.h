#pragma once

#include <string>

namespace engine {

// Appends a code point as UTF-8. Halves of surrogate pairs are ignored.
void AppendPoint(std::string& bytes, char32_t point);

} // namespace engine
