#pragma once

#include "core/Prelude.h"

// The forbidden words, from content/ng-words.txt and the settings.
const List<Text>& NGWordList();

// The word file as it stands, for the check of its blocks.
std::string_view NGWordFile();
