#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct TableSource;

// Loads the game's design tables into GetTables(): those that ship with the game when it starts, and those that it has
// downloaded in their place, once they are complete.
class MasterDataLoader {
public:
    // Which ones are in memory.
    static inline Static<bool> IsBuiltInDataLoaded, IsRemoteDataLoaded;

    // Both tell whether all could be loaded. A table that could not is absent.
    static Task<bool> LoadBuiltIn();
    static Task<bool> LoadDownloaded();
};
