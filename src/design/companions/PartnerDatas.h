/*
 * Holds the partners in a dictionary with integer keys. Each row stores no name, only the numbers,
 * and its id leads to the name.
 */
#pragma once

#include "core/Prelude.h"

// The partners that a player can own.
struct PartnerDatas {
    struct PartnerData {
        // Part of every name's wording key, so changing it means changing the keys of the wording
        // too.
        static constexpr std::string_view prefixname = "PARTNER_";

        int32_t id = 0;
        int32_t areaid = 0;
        int32_t countryid = 0;
        int32_t showid = 0;

        Text KeyName() const;
        Text LocalizedName() const;
        DESCRIBED(PartnerData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<PartnerData>> datas = Dict<int32_t, Shared<PartnerData>>::Empty();
    DESCRIBED(PartnerDatas);
};
