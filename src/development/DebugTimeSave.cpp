/*
 * Keeps the developers' time in a single file of the data folder, written as MessagePack. Saving
 * and resetting both overwrite that file, and the flag isUse tells the two apart on loading.
 */
#include "development/DebugTimeSave.h"

#include "core/DateTimeUtil.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

DESCRIBE(SaveDataTime, FIELD(debugTime), FIELD(isUse));

namespace DebugTimeSave {

namespace {

Text Path() { return Folders::Data() + "/dt123456.bin"; }
void Write(DateTime time, bool isUsed) { Files::Write(Path(), MessagePack::Write(SaveDataTime{time, isUsed})); }

} // namespace

void DataSave(DateTime dt) { Write(dt, true); }
// The file remains after a reset. The time in it is only a filler, since DataLoad returns null
// while isUse is false.
void ResetSaveData() { Write(DateTimeUtil::Now(), false); }

Shared<SaveDataTime> DataLoad() {
    if (!Files::Exists(Path())) return nullptr;
    const auto data = MessagePack::Read<Shared<SaveDataTime>>(Files::Read(Path()));
    return data && data->isUse ? data : nullptr;
}

} // namespace DebugTimeSave
