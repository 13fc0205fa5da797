/*
 * Builds each partner's wording key from the prefix and its id, then looks up the name with it: id
 * 12 gives "PARTNER_12".
 */
#include "design/companions/PartnerDatas.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(PartnerDatas::PartnerData, FIELD(id), FIELD(areaid), FIELD(countryid), FIELD(showid));
DESCRIBE(PartnerDatas, FIELD(version), FIELD(datas));

Text PartnerDatas::PartnerData::KeyName() const { return Format("{0}{1}", prefixname, id); }
Text PartnerDatas::PartnerData::LocalizedName() const { return TextHooks::GetWording(KeyName()); }
