#pragma once

#include "core/Prelude.h"

// The countries that a player can choose.
struct PlayerCountryDatas {
    struct PlayerCountryData {
        int32_t id = 0;
        Text name_ja;
        Text name_en;
        uint8_t display = 0; // whether the player is offered it
        Text code;           // as devices tell it
        Text currency_unit_ios;
        Text currency_unit_android;
        Text currency_unit_fireos;
        DESCRIBED(PlayerCountryData);
    };

    static constexpr int32_t INDEX_OTHER = std::numeric_limits<int32_t>::max(); // no country of the list

    int32_t version = 0;
    Dict<int32_t, Shared<PlayerCountryData>> datas = Dict<int32_t, Shared<PlayerCountryData>>::Empty();
    DESCRIBED(PlayerCountryDatas);
};
