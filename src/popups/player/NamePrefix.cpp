/*
 * Describes the prefix toggle's fields and tap operation to the engine's component system.
 */
#include "popups/player/NamePrefix.h"

#include "engine/ui/Label.h"

COMPONENT(NamePrefix, FIELD(PrefixId), FIELD(Label), FIELD(FormatData), OPERATION(PlayTapSE));
