// The jewel store with tabs, which also sells for jewels.
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "popups/shop/JemStorePopup.h"
#include "popups/shop/SubscriptionLegalPopup.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"

Task<bool> JemStorePopup::ShowTabs(Page page) { return Open(Tabbed, static_cast<int32_t>(page)); }

void JemStorePopup::Turn(int32_t side) {
    // On the first side the left cursor asks for -1, and on the last side the right one asks for
    // Sides.Count(). Both are dropped, so turning doesn't wrap around.
    if (m_IsBusy || side < 0 || side >= Sides.Count() || side == m_Side) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_013);
    ShowSide(side);
}

void JemStorePopup::OnClick_VipBuy() {
    // Needs no test of m_IsBusy, since Buy makes it first.
    if (const Sale pass = ShopManager::Instance()->Lists->GetVipSaleItem()) StartTask(this, Buy(pass));
}

void JemStorePopup::OnClick_VipDetail() {
    if (!m_IsBusy) StartTask(this, SubscriptionLegalPopup::Show());
}
