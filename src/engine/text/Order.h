#pragma once

#include <string_view>

namespace engine {

// True if a comes before b in a list for readers of the current culture: names.Sort(ComesBefore).
bool ComesBefore(std::string_view a, std::string_view b);

} // namespace engine
