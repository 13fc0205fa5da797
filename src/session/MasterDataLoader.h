#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct TableSource;

// Loads the game's design tables into GetTables(): the built-in ones when the game starts, and the downloaded ones when
// they are complete.
class MasterDataLoader {
public:
    // Which tables are in memory.
    static inline Static<bool> IsBuiltInDataLoaded, IsRemoteDataLoaded;

    // Both return false if a table couldn't be loaded. That table is null then.
    static Task<bool> LoadBuiltIn();
    static Task<bool> LoadDownloaded();
};
