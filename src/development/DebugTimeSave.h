#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// A time that developers use instead of the current time. It is saved, and so also applies after a restart.
struct SaveDataTime {
    DateTime debugTime;
    bool isUse = false;
    DESCRIBED(SaveDataTime);
};

namespace DebugTimeSave {

void DataSave(DateTime dt);
Shared<SaveDataTime> DataLoad(); // returns null if no such time is in use
void ResetSaveData();

} // namespace DebugTimeSave
