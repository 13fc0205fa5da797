#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class FormatArgument;

// A whole or real number by one of the number formats of Format; an empty format gives its plain form.
std::string FormatNumber(const FormatArgument& number, std::string_view format);

} // namespace engine
