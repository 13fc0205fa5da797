/*
 * Declares a table of countries keyed by id, in which each row finds its own translated name
 * through a key made from that id.
 */
#pragma once

#include "core/Prelude.h"

// The countries of the game's world. Not used.
struct CountryDatas {
    // The values jump from 4 to 9 and then to 99, so they can't serve as indexes of a compact
    // array.
    ENUM(Area, int32_t, NorthAmerica = 0, SouthAmerica = 1, Europe = 2, AsiaOceania = 3, Africa = 4, Special = 9,
         Debug = 99);

    struct CountryData {
        static constexpr std::string_view prefixname = "COUNTRY_";

        int32_t id = 0;
        Area areaid = Area::NorthAmerica;
        int32_t showid = 0; // position in lists

        Text KeyName() const;
        Text LocalizedName() const;
        DESCRIBED(CountryData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<CountryData>> countrydatas = Dict<int32_t, Shared<CountryData>>::Empty();

    Shared<CountryData> GetCountryData(int32_t id) const { return countrydatas.Get(id); }
    DESCRIBED(CountryDatas);
};
