/*
 * Searches the countries by region or by id, comparing the entries' own fields rather than the
 * dictionary's keys.
 */
#include "design/player/CodePublishData.h"

DESCRIBE(CodePublishData::CountryInfo, FIELD_AS(RegionId, "regionid"), FIELD_AS(CountryId, "countryid"));
DESCRIBE(CodePublishData, FIELD(datas));

List<Shared<CodePublishData::CountryInfo>> CodePublishData::GetRegionCountry(int32_t regionId) const {
    // A region without countries gives an empty list, not null.
    auto countries = List<Shared<CountryInfo>>::Empty();
    for (const auto& [key, country] : datas) {
        if (country->RegionId == regionId) countries.Add(country);
    }
    return countries;
}

// If several entries have this id, the first one found is returned.
Shared<CodePublishData::CountryInfo> CodePublishData::GetCountry(int32_t countryId) const {
    for (const auto& [key, country] : datas) {
        if (country->CountryId == countryId) return country;
    }
    return nullptr;
}
