/*
 * Lists the fields of the country table and builds each country's wording key from its id, so that
 * id 3 is looked up as "COUNTRY_3".
 */
#include "design/player/CountryDatas.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(CountryDatas::CountryData, FIELD(id), FIELD(areaid), FIELD(showid));
DESCRIBE(CountryDatas, FIELD(version), FIELD(countrydatas));

Text CountryDatas::CountryData::KeyName() const { return Format("{0}{1}", prefixname, id); }
Text CountryDatas::CountryData::LocalizedName() const { return TextHooks::GetWording(KeyName()); }
