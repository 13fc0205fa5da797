/*
 * Describes the settings for reading and indexes them by name.
 */
#include "core/master/ClientSettingData.h"

#include "engine/assets/DataAsset.h"

namespace Data::Master {

DESCRIBE(ClientSetting, FIELD(Name), FIELD(Value));
DESCRIBE(ClientSettingData, FIELD(data));
DATA_ASSET(ClientSettingData);

// The index holds positions in data, so it must be rebuilt if rows move. Of two settings with the
// same name, the first wins.
void ClientSettingData::AfterRead() {
    indexList = Dict<Text, int>::Empty();
    for (int i = 0; i < data.Count(); ++i) indexList.TryAdd(data[i]->Name, i);
}

} // namespace Data::Master
