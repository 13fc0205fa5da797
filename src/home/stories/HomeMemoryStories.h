#pragma once

#include "home/HomeGame.h"

// The stories of the master quest. Its stages give crystal shards, and each complete crystal unlocks a story.
namespace HomeMemoryStories {

bool IsStartDue(HomeGame& home);
bool IsStoryDue(HomeGame& home);
Task<> OnStartMemoryStoryPlay(HomeGame& home);
Task<> OnMemoryStoryPlay(HomeGame& home);

} // namespace HomeMemoryStories
