/*
 * Contains only the COMPONENT entry, as the handlers are inline.
 */
#include "ui/lists/VerticalViewEventController.h"

COMPONENT(VerticalViewEventController);
