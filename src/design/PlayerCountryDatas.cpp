/*
 * Describes the country table and its entries, each with three currency units by platform.
 */
#include "design/PlayerCountryDatas.h"

DESCRIBE(PlayerCountryDatas::PlayerCountryData, FIELD(id), FIELD(name_ja), FIELD(name_en), FIELD(display), FIELD(code),
         FIELD(currency_unit_ios), FIELD(currency_unit_android), FIELD(currency_unit_fireos));
DESCRIBE(PlayerCountryDatas, FIELD(version), FIELD(datas));
