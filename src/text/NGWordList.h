#pragma once

#include "core/Prelude.h"

// The forbidden words, from content/ng-words.txt and the settings.
const List<Text>& NGWordList();

// The word file as it stands, and the words of some of its lines.
std::string_view NGWordFile();
List<Text> ReadNGWords(std::string_view lines);
