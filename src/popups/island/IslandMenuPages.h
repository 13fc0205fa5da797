#pragma once

#include "popups/island/IslandMenuRow.h"

// What each page of the island's menu lists now, in its order.
namespace IslandMenuPages {

using Rows = List<Shared<IslandMenuRow>>;

Rows Companions(); // and creatures, as far as the player can know of them
Rows Reports();    // that the heroine has written, and will write
Rows Materials();  // that the player has ever had
Rows Honors();

} // namespace IslandMenuPages
