#pragma once

#include "core/Prelude.h"

// What a player has done lately, as friends get to see it. It travels between players as JSON.
struct UserActivityManifest {
    ENUM(TYPE, int32_t, LOGIN, QUEST, SUB_QUEST, SEASON_QUEST, BINGO_QUEST, COOP_QUEST, MASTER_QUEST);

    // Unix seconds, 0 for never.
    int64_t logintime = 0;
    int64_t questtime = 0;
    int32_t questtype = 0; // a TYPE

    Text GetMessage() const; // under the name of a friend; empty for one who has never been here
    DESCRIBED(UserActivityManifest);
};
