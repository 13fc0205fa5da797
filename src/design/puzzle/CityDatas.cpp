/*
 * Lists the fields of the cities and their modes, and looks up a short and a full name for each
 * city by its id.
 */
#include "design/puzzle/CityDatas.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(CityData::Mode, FIELD(bgmid), FIELD(rootboxid), FIELD(secretid));
DESCRIBE(CityData, FIELD(cityid), FIELD(orderid), FIELD(countryid), FIELD(modes));
DESCRIBE(CityDatas, FIELD(version), FIELD(datas));

Text CityData::KeyName() const { return Format("{0}{1}", prefixname, cityid); }
Text CityData::LocalizedName() const { return TextHooks::GetWording(KeyName()); }
// City 12 has the full name's key "CITYNAME_FULL_12" and the short name's key "CITYNAME_12".
Text CityData::KeyFullName() const { return Format("{0}{1}", prefixname_full, cityid); }
Text CityData::LocalizedFullName() const { return TextHooks::GetWording(KeyFullName()); }
