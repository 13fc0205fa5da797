#pragma once

#include "popups/island/IslandMenuRow.h"

// Returns the rows of each page of the island's menu, in display order.
namespace IslandMenuPages {

using Rows = List<Shared<IslandMenuRow>>;

Rows Companions(); // those that the present island offers
Rows Creatures();
Rows Reports();   // written and future reports of the heroine
Rows Materials(); // those that the player has ever had
Rows Honors();
Rows Crystals(); // empty before the first crystal's story

} // namespace IslandMenuPages
