#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// Splits a text at each separator. Empty pieces are kept.
List<Text> Split(std::string_view text, std::string_view separator);
Text Join(const List<Text>& pieces, std::string_view separator);

// Removes white space at both ends.
Text Trim(const Text& text);
bool IsBlank(std::string_view text);

} // namespace engine
