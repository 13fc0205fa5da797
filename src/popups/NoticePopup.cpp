/*
 * Describes the popup, which adds no fields or operations to PopupBase.
 */
#include "popups/NoticePopup.h"

COMPONENT(NoticePopup, BASE(PopupBase));
