#pragma once

#include <string_view>

namespace engine {

// Whether a stands before b in a list for readers of the current culture: names.Sort(ComesBefore).
bool ComesBefore(std::string_view a, std::string_view b);

} // namespace engine
