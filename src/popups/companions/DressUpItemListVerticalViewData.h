#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"

// A piece of clothing in the wardrobe's list.
struct DressUpItemListVerticalViewData {
    ENUM(Act, uint8_t, Choose, Buy, Mark, Unmark, Noticed /* it is no longer new */);

    int32_t ClothesType = 0;
    int32_t ItemId = 0;
    int32_t SortId = 0;
    bool IsSelect = false;        // the cat is trying it on
    bool IsUpdate = false;        // the cell must be redrawn
    bool IsOnlyDisp = false;      // shown without buttons, in the dialog that sells it
    bool HasBookMark = false;     // the player can bookmark it
    Callback<int32_t, Act> OnAct; // called with the item id
};
