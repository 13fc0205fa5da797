/*
 * Looks the rank up among the rows and scrolls to it, leaving the position alone if no row
 * matches.
 */
#include "popups/companions/RireRankVerticalViewController.h"

COMPONENT(RireRankVerticalViewController, BASE(ViewBaseController));

bool RireRankVerticalViewController::ChangeIndex(int32_t rank) {
    const int32_t row = GetData([=](const RireRankVerticalViewData& each) { return each.Rank == rank; });
    if (row >= 0) SetScrollPosition(row);
    return row >= 0;
}
