#pragma once

#include "popups/companions/DressUpItemListVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The clothes of one kind, in the wardrobe.
class DressUpItemListVerticalViewController : public VerticalViewController<DressUpItemListVerticalViewData> {
    DESCRIBED(DressUpItemListVerticalViewController);
};
