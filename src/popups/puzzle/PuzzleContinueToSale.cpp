/*
 * Leads a player who has too few jewels to the shop and afterwards decides how the continue dialog
 * goes on. Init shows only the links that have something to sell and keeps the dialog, the price
 * and both answers in an Outcome. A tap on a sale starts a flow with its own copy of that Outcome
 * and destroys the panel. The flow waits until the shop is closed, and then Decide compares the
 * jewels with the price.
 */
#include "popups/puzzle/PuzzleContinueToSale.h"

#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Reply.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(PuzzleContinueToSale, FIELD(Sale), FIELD(Offer), FIELD(JemBox), FIELD(Held), FIELD(Law),
          OPERATION(OnClick_Sale), OPERATION(OnClick_Offer), OPERATION(OnClick_JemBox), OPERATION(OnClick_Law));

namespace {

using Tab = ShopItemDatas::ShopItemData::Tab;
constexpr auto Purpose = Define::ActionLog::CHARGE_LIST_TYPE::Continue;

} // namespace

void PuzzleContinueToSale::Init(const Ref<CommonPopup>& dialog, int32_t price, const Answer& isShort,
                                const Answer& isEnough) {
    using Feature = FunctionReleaseManager::eFunction;
    m_Outcome = {dialog, price, isShort, isEnough};
    Sale->SetActive(ShopHooks::HasOffers(static_cast<int32_t>(Tab::Sale)));
    Offer->SetActive(ShopHooks::HasOffers(static_cast<int32_t>(Tab::SpecialOffer)));
    JemBox->SetActive(FunctionReleaseManager::Instance()->IsReleaseFunction(Feature::Cashbox) &&
                      ShopHooks::IsOnSaleJemBox());
    // For the box's minimum, since it can't be bought before that.
    const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
    // With 300 held and a minimum of 1000, the label reads 300/1000. If the table or its entry is
    // absent, the label keeps its text.
    if (const auto box = products ? products->GetBoxData(ShopItemDatas::JemBoxType::Normal) : nullptr)
        Held->SetText(Format("{0}/{1}", Data::UserData::Instance()->mItem->GetItemNum(Define::Item::Id::JewelBox),
                             box->purchasable));
    Law->SetActive(PopupBase::CanShowBtnLow());
    dialog->OnClose.Append(this, [this] { Destroy(GetSceneObject()); }); // the dialog itself is reused
}

// Reads the jewels at the time of the call, so purchases made meanwhile count. Having exactly the
// price is enough: 900 jewels for a price of 900 call Enough.
void PuzzleContinueToSale::Outcome::Decide() const {
    (Data::UserData::Instance()->mItem->Jewel() < Price ? Short : Enough)(Dialog);
}

// The flow runs as a process task, not as one of this component, because the panel is destroyed
// right after the start.
void PuzzleContinueToSale::Leave(Task<> flow) {
    StartProcessTask(std::move(flow));
    Destroy(GetSceneObject());
}

void PuzzleContinueToSale::OnClick_Sale() { Leave(ShowOffers(m_Outcome, static_cast<int32_t>(Tab::Sale))); }
void PuzzleContinueToSale::OnClick_Offer() { Leave(ShowOffers(m_Outcome, static_cast<int32_t>(Tab::SpecialOffer))); }

void PuzzleContinueToSale::OnClick_JemBox() { Leave(ShowJemBox(m_Outcome)); }
// Doesn't go through Leave, so the panel stays and the player can still choose a sale.
void PuzzleContinueToSale::OnClick_Law() { WebViewDialog::Show(Define::Common::SCTLawURL()); }

// Static and with the outcome by value, since the panel and its m_Outcome are gone while this
// waits.
Task<> PuzzleContinueToSale::ShowOffers(Outcome outcome, int32_t tab) {
    const Reply<bool> closed;
    ShopHooks::OpenOffers(tab, Purpose, closed.Tells<>(true));
    co_await closed.Get();
    outcome.Decide();
}

Task<> PuzzleContinueToSale::ShowJemBox(Outcome outcome) {
    const Reply<int32_t> closed;
    ShopHooks::OpenJemBox(Purpose, closed);
    const int32_t jewels = co_await closed.Get();
    // Only a purchase is confirmed to the player; with 0 jewels the decision follows at once.
    if (jewels > 0)
        co_await GetItemPopup::ShowAndCount(
            {{.ItemId = static_cast<int32_t>(Define::Item::Id::PaidJewel), .Num = jewels}},
            LocalizeManager::GetWording("PURCHASE_THANKS2"), PopupManager::CloseType::Hide);
    outcome.Decide();
}
