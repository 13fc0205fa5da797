#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"

// A piece of clothing in the list of the wardrobe.
struct DressUpItemListVerticalViewData {
    ENUM(Act, uint8_t, Choose, Buy, Mark, Unmark, Noticed /* it is no longer new */);

    int32_t ClothesType = 0;
    int32_t ItemId = 0;
    int32_t SortId = 0;
    bool IsSelect = false;        // tried on
    bool IsUpdate = false;        // to be drawn again
    bool IsOnlyDisp = false;      // in the dialog that sells it, without buttons
    bool HasBookMark = false;     // it can be marked
    Callback<int32_t, Act> OnAct; // by item
};
