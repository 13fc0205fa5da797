#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// The pieces between the separators, empty ones too; a text without a separator is one piece.
List<Text> Split(std::string_view text, std::string_view separator);
Text Join(const List<Text>& pieces, std::string_view separator);

// Without white space at both ends.
Text Trim(const Text& text);
bool IsBlank(std::string_view text);

} // namespace engine
