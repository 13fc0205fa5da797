#pragma once

#include "design/DesignTable.h"

// The countries where campaign codes are published.
struct CodePublishData : DesignTable<CodePublishData> {
    struct CountryInfo {
        int32_t RegionId = 0;
        int32_t CountryId = 0;
        DESCRIBED(CountryInfo);
    };

    Dict<int32_t, Shared<CountryInfo>> datas = Dict<int32_t, Shared<CountryInfo>>::Empty();

    List<Shared<CountryInfo>> GetRegionCountry(int32_t regionId) const;
    Shared<CountryInfo> GetCountry(int32_t countryId) const; // null if it is unknown
    DESCRIBED(CodePublishData);
};
