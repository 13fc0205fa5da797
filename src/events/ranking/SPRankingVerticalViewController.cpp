/*
 * Registers the list component, whose behaviour comes entirely from its base class.
 */
#include "events/ranking/SPRankingVerticalViewController.h"

COMPONENT(SPRankingVerticalViewController, BASE(ViewBaseController));
