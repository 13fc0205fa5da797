#pragma once

#include <string>

namespace engine {

// Appends a code point as UTF-8. It must not be half of a surrogate pair.
void AppendPoint(std::string& bytes, char32_t point);

} // namespace engine
