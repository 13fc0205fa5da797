/*
 * Lists the fields of the icon table and finds an icon's name by its id, for example
 * "PLAYERICON_30001" for id 30001.
 */
#include "design/player/PlayerIconDatas.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(PlayerIconDatas::PlayerIconData, FIELD(id), FIELD(showid), FIELD(condition), FIELD(param1), FIELD(param2));
DESCRIBE(PlayerIconDatas, FIELD(version), FIELD(datas));

Text PlayerIconDatas::PlayerIconData::KeyName() const { return Format("{0}{1}", prefixname, id); }

Text PlayerIconDatas::PlayerIconData::LocalizedName() const {
    const Text name = TextHooks::GetWording(KeyName());
    // The fallback is chosen by the empty wording, not by a missing row.
    return name.IsEmpty() ? TextHooks::GetWording(defaultNameKey) : name;
}
