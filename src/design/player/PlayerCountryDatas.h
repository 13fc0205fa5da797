#pragma once

#include "core/Prelude.h"

// The countries from which players choose theirs.
struct PlayerCountryDatas {
    // Places in the table, which are the ids as well. Whoever finds none there is from another country.
    static constexpr int32_t INDEX_JAPANESE = 0, INDEX_US = 1, INDEX_FR = 2, INDEX_IT = 3, INDEX_DE = 4, INDEX_ES = 5,
                             INDEX_CN = 6, INDEX_TW = 7, INDEX_KO = 8, INDEX_BR = 9,
                             INDEX_OTHER = std::numeric_limits<int32_t>::max();

    struct PlayerCountryData {
        int32_t id = 0;
        Text name_ja;
        Text name_en;
        uint8_t display = 0; // offered unless it is 0
        Text code;           // as devices tell it
        Text currency_unit_ios;
        Text currency_unit_android;
        Text currency_unit_fireos;
        DESCRIBED(PlayerCountryData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<PlayerCountryData>> datas = Dict<int32_t, Shared<PlayerCountryData>>::Empty();

    int32_t GetIndexFromCountryCode(const Text& countrycode) const; // INDEX_OTHER when it isn't there
    Text GetCountryName(int32_t country_index) const;               // in Japanese and English; empty in other languages
    DESCRIBED(PlayerCountryDatas);
};
