#pragma once

#include "popups/companions/DressUpItemListVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The list of one kind of clothes in the wardrobe.
class DressUpItemListVerticalViewController : public VerticalViewController<DressUpItemListVerticalViewData> {
    DESCRIBED(DressUpItemListVerticalViewController);
};
