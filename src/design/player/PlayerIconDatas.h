#pragma once

#include "core/Prelude.h"

// The icons for players' profiles. The game has none yet.
struct PlayerIconDatas {
    ENUM(CONDITION, int32_t, NONE, SUBSCRIPTION);

    struct PlayerIconData {
        static constexpr std::string_view prefixname = "PLAYERICON_", defaultNameKey = "PLAYERICON_30000";

        int32_t id = 0; // item id
        int32_t showid = 0;
        int32_t condition = 0; // a CONDITION
        int32_t param1 = 0, param2 = 0;

        Text KeyName() const;
        Text LocalizedName() const; // the default icon's name if it has none
        DESCRIBED(PlayerIconData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<PlayerIconData>> datas = Dict<int32_t, Shared<PlayerIconData>>::Empty();
    DESCRIBED(PlayerIconDatas);
};
