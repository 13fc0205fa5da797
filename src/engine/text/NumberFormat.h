#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class FormatArgument;

// Formats a number as Format does. An empty format gives its plain form.
std::string FormatNumber(const FormatArgument& number, std::string_view format);

} // namespace engine
