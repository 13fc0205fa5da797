#pragma once

#include "core/Prelude.h"

// A player's latest activities, which their friends can see. They are exchanged between players as JSON.
struct UserActivityManifest {
    ENUM(TYPE, int32_t, LOGIN, QUEST, SUB_QUEST, SEASON_QUEST, BINGO_QUEST, COOP_QUEST, MASTER_QUEST);

    // Unix seconds, or 0 for never.
    int64_t logintime = 0;
    int64_t questtime = 0;
    int32_t questtype = 0; // a TYPE

    Text GetMessage() const; // shown below a friend's name; empty for one who has never logged in
    DESCRIBED(UserActivityManifest);
};
