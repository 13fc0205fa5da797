#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// A time that developers put in the place of the present one, kept from one start to the next.
struct SaveDataTime {
    DateTime debugTime;
    bool isUse = false;
    DESCRIBED(SaveDataTime);
};

namespace DebugTimeSave {

void DataSave(DateTime dt);
Shared<SaveDataTime> DataLoad(); // none while no such time is in use
void ResetSaveData();

} // namespace DebugTimeSave
