#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

// Converts the script of a story into the game's format. Each line is a command with its parameters:
//     // Basil comes home.
//     PREFAB_IN basil StoryBasil (-620,-90,0) 0.3 1
//     3D_CHARACTER_TEXT 0 basil ISLANDSTORY0000_HELLO 1 L1
// StoryWords.cpp lists the commands. A "-" leaves a parameter out.
engine::Bytes PackStory(const engine::Text& script);

// Throws an error if a line of a packed story leads to a label that the game wouldn't find: it looks only below that
// line, up to the next END.
void CheckJumps(engine::ByteView story);
