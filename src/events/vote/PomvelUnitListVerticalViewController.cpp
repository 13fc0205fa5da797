/*
 * Registers the poster board, which adds no behaviour to its base class.
 */
#include "events/vote/PomvelUnitListVerticalViewController.h"

COMPONENT(PomvelUnitListVerticalViewController, BASE(ViewBaseController));
