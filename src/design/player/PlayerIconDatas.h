#pragma once

#include "core/Prelude.h"

// The icons that a player's profile can show.
struct PlayerIconDatas {
    ENUM(CONDITION, int32_t, NONE, SUBSCRIPTION);

    struct PlayerIconData {
        static constexpr std::string_view prefixname = "PLAYERICON_", defaultNameKey = "PLAYERICON_30000";

        int32_t id = 0; // of the item
        int32_t showid = 0;
        int32_t condition = 0; // a CONDITION
        int32_t param1 = 0, param2 = 0;

        Text KeyName() const;
        Text LocalizedName() const; // of the default icon, when it has no name of its own
        DESCRIBED(PlayerIconData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<PlayerIconData>> datas = Dict<int32_t, Shared<PlayerIconData>>::Empty();
    DESCRIBED(PlayerIconDatas);
};
