/*
 * Writes into a label how many purchases of a sale are left, and hides its own object when none
 * are.
 */
#include "popups/shop/SaleLimit.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "shop/sales/SaleItem.h"

COMPONENT(SaleLimit, FIELD(LimitNumText));

void SaleLimit::Show(const SaleItem& sale) {
    const int32_t limit = sale.HaveUniqueItem() ? 1 : sale.mSaleSetting->limit;
    // With a limit of 5 and a buycount of 2, left is 3. At 0 or below, the object is hidden.
    const int32_t left = limit - sale.mPlayerSaleInfo->buycount;
    GetSceneObject()->SetActive(left > 0);
    LimitNumText->SetText(limit == 1
                              ? LocalizeManager::GetWording("PURCHASE_LIMIT_ONCE")
                              : StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_BUYLIMIT_FORMAT"), left));
}
