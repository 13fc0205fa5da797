/*
 * Declares a table of cities by id, each with its order, its country and settings for its modes,
 * and with keys for two forms of its name.
 */
#pragma once

#include "core/Prelude.h"

// The cities that stages belong to. Not used.
struct CityData {
    static constexpr std::string_view prefixname = "CITYNAME_", prefixname_full = "CITYNAME_FULL_";

    struct Mode {
        int32_t bgmid = 0;
        int32_t rootboxid = 0;
        List<int32_t> secretid;
        DESCRIBED(Mode);
    };

    int32_t cityid = 0;
    int32_t orderid = 0;
    int32_t countryid = 0;
    // A Mode has no id of its own, so its position in this list is what tells it apart.
    List<Shared<Mode>> modes = List<Shared<Mode>>::OfSize(2);

    Text KeyName() const;
    Text LocalizedName() const;
    Text KeyFullName() const;
    Text LocalizedFullName() const;
    DESCRIBED(CityData);
};

struct CityDatas {
    int32_t version = 0;
    Dict<int32_t, Shared<CityData>> datas = Dict<int32_t, Shared<CityData>>::Empty();
    DESCRIBED(CityDatas);
};
