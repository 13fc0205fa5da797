/*
 * Registers the dialog's type and its base, without fields or operations.
 */
#include "popups/puzzle/RepelStartPopup.h"

COMPONENT(RepelStartPopup, BASE(PopupBase));
