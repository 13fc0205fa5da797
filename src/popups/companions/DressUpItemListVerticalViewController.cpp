/*
 * Describes the list component, which takes its behaviour from its base classes.
 */
#include "popups/companions/DressUpItemListVerticalViewController.h"

COMPONENT(DressUpItemListVerticalViewController, BASE(ViewBaseController));
