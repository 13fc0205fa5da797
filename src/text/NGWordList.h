#pragma once

#include "core/Prelude.h"

// Returns the forbidden words from content/ng-words.txt and the settings.
const List<Text>& NGWordList();

// These return the content of the word file, and the words in some of its lines.
std::string_view NGWordFile();
List<Text> ReadNGWords(std::string_view lines);
