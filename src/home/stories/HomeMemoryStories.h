#pragma once

#include "home/HomeGame.h"

// While the master quest is open its stages give shards of crystals, and each complete crystal tells a story.
namespace HomeMemoryStories {

bool IsStartDue(HomeGame& home);
bool IsStoryDue(HomeGame& home);
Task<> OnStartMemoryStoryPlay(HomeGame& home);
Task<> OnMemoryStoryPlay(HomeGame& home);

} // namespace HomeMemoryStories
