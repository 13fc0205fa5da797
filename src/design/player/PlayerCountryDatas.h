#pragma once

#include "core/Prelude.h"

// The countries that players can choose.
struct PlayerCountryDatas {
    // Positions in the table, which are also the ids. INDEX_OTHER is for all countries that aren't in the table.
    static constexpr int32_t INDEX_JAPANESE = 0, INDEX_US = 1, INDEX_FR = 2, INDEX_IT = 3, INDEX_DE = 4, INDEX_ES = 5,
                             INDEX_CN = 6, INDEX_TW = 7, INDEX_KO = 8, INDEX_BR = 9,
                             INDEX_OTHER = std::numeric_limits<int32_t>::max();

    struct PlayerCountryData {
        int32_t id = 0;
        Text name_ja;
        Text name_en;
        uint8_t display = 0;        // not 0 if players can choose it
        Text code;                  // the country code of the device
        Text currency_unit_ios;     // not used
        Text currency_unit_android; // not used
        Text currency_unit_fireos;  // not used
        DESCRIBED(PlayerCountryData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<PlayerCountryData>> datas = Dict<int32_t, Shared<PlayerCountryData>>::Empty();

    int32_t GetIndexFromCountryCode(const Text& countrycode) const; // returns INDEX_OTHER if it isn't in the table
    // Empty if the language is neither Japanese nor English.
    Text GetCountryName(int32_t country_index) const;
    DESCRIBED(PlayerCountryDatas);
};
