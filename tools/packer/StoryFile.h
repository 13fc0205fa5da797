#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

// The script of a story as people write it, a command on each line with its parameters behind it:
//     // Basil comes home.
//     PREFAB_IN basil StoryBasil (-620,-90,0) 0.3 1
//     3D_CHARACTER_TEXT 0 basil ISLANDSTORY0000_HELLO 1 L1
// StoryWords.cpp lists the commands. A "-" leaves a parameter out.
engine::Bytes PackStory(const engine::Text& script);
