#pragma once

#include "popups/island/IslandMenuRow.h"

// What each page of the island's menu lists now, in its order.
namespace IslandMenuPages {

using Rows = List<Shared<IslandMenuRow>>;

Rows Companions(); // as far as the island has them to offer
Rows Creatures();
Rows Reports();   // that the heroine has written, and will write
Rows Materials(); // that the player has ever had
Rows Honors();
Rows Crystals(); // none before their first story

} // namespace IslandMenuPages
