/*
 * Finds a country's position by its code, and its name by its id in the current language.
 */
#include "design/player/PlayerCountryDatas.h"

#include "core/hooks/TextHooks.h"

DESCRIBE(PlayerCountryDatas::PlayerCountryData, FIELD(id), FIELD(name_ja), FIELD(name_en), FIELD(display), FIELD(code),
         FIELD(currency_unit_ios), FIELD(currency_unit_android), FIELD(currency_unit_fireos));
DESCRIBE(PlayerCountryDatas, FIELD(version), FIELD(datas));

int32_t PlayerCountryDatas::GetIndexFromCountryCode(const Text& countrycode) const {
    int32_t index = 0;
    for (const auto& [id, country] : datas) {
        // The result counts the rows passed, so a match in the third row gives 2. It can be used
        // as an id only while the ids run from 0 without gaps, in the order of iteration.
        if (country->code == countrycode) return index;
        ++index;
    }
    return INDEX_OTHER;
}

Text PlayerCountryDatas::GetCountryName(int32_t country_index) const {
    const Shared<PlayerCountryData> country = datas.Get(country_index);
    const LANGUAGE language = TextHooks::Language();
    // The null checks cover an index that has no row.
    if (country && language == LANGUAGE::JAPANESE) return country->name_ja;
    return country && language == LANGUAGE::ENGLISH ? country->name_en : "";
}
