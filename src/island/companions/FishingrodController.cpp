/*
 * Registers the component with its float as the one described field.
 */
#include "island/companions/FishingrodController.h"

COMPONENT(FishingrodController, FIELD(_FishingFloat));
