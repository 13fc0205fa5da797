#pragma once

#include <string>

namespace engine {

// Appends a character as UTF-8. Halves of a pair are none.
void AppendPoint(std::string& bytes, char32_t point);

} // namespace engine
