/*
 * Sells the savings of the reward box in a dialog. Show() prepares the shop, opens the dialog and,
 * after it closes, presents what was bought. In between, ShowSales() fills the dialog from the box
 * and remembers the saved amount in m_Saved, which HandOver() copies to m_Bought when a purchase
 * succeeds. Show() reads m_Bought to tell a purchase from a plain closing.
 */
#include "events/battle/CoopMonsterBattleESRewardBoxPopup.h"

#include "analytics/ActionLogManager.h"
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/battle/RewardBox.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/RewardBoxUnit.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"

COMPONENT(CoopMonsterBattleESRewardBoxPopup, BASE(SalePopup), FIELD(CoopMonsterBattleRewardBoxUnit),
          FIELD(TextTotalNum), FIELD(TextMaxSaving), FIELD(TextPrice), FIELD(TextBody), FIELD(RewardName),
          FIELD(GaugeFill), FIELD(BtnBuy), FIELD(BlockBuyMaterial), OPERATION(OnClick_Buy), OPERATION(OnClick_Help));

Task<> CoopMonsterBattleESRewardBoxPopup::Show(Shared<RewardBox> box, Define::ActionLog::CHARGE_LIST_TYPE purpose) {
    ActionLogManager::Instance()->chargeListType = static_cast<int64_t>(purpose);
    ShopManager::Instance()->Lists->CreateOnSaleDict(box->Is.Shelf);
    // Read before the dialog opens, because a purchase empties the box and the thanks afterwards
    // must still name the item.
    const int32_t content = box->Content();
    // ShowSales() reads m_Box, so the box is set before Begin(). The zero in m_Bought means that
    // closing without a purchase brings no thanks.
    const auto fill = [box](const Ref<CoopMonsterBattleESRewardBoxPopup>& popup) {
        popup->m_Box = box;
        popup->m_Bought = 0;
        popup->Begin(box->Is.Shelf);
    };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<CoopMonsterBattleESRewardBoxPopup>(
        box->Is.Dialog, PopupManager::CloseType::Back, fill);
    if (closed && closed->m_Bought > 0)
        co_await GetItemPopup::ShowAndCount({{.ItemId = content, .Num = closed->m_Bought}},
                                            LocalizeManager::GetWording("PURCHASE_THANKS2"),
                                            PopupManager::CloseType::Back);
}

void CoopMonsterBattleESRewardBoxPopup::ShowSales() {
    const int32_t saved = m_Saved = m_Box->Saved(), most = m_Box->Most();
    m_Sale = nullptr;
    // If several sales are running, the last one counts. If there is none, m_Sale stays null, the
    // price is a dash and the button is disabled.
    for (const Sale& sale : OnSale(Sells())) m_Sale = sale;
    CoopMonsterBattleRewardBoxUnit->Init(*m_Box->Size(), m_Box->Content(), saved);
    TextPrice->SetText(m_Sale ? m_Sale->GetFormattedPrice() : Text("–"));
    RewardName->SetText(ItemHelper::GetName(m_Box->Content()));
    TextTotalNum->SetText(ToText(saved));
    TextMaxSaving->SetText(ToText(most));
    TextBody->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording("COOPMONSTERBATTLE_REWARDBOXMESS2"), m_Box->Enough()));
    // With 30 saved of at most 120, the gauge is filled to 0.25. The lower limit of 1 prevents a
    // division by zero.
    GaugeFill->SetFillAmount(static_cast<float>(saved) / static_cast<float>(std::max(most, 1)));
    // The check for more than zero matters if Enough() is 0, as an empty box would pass the other
    // comparison.
    BtnBuy->SetInteractable(m_Sale && saved > 0 && saved >= m_Box->Enough(), false);
    BlockBuyMaterial->SetActive(m_Box->IsLast());
}

void CoopMonsterBattleESRewardBoxPopup::OnClick_Buy() {
    constexpr auto Offline = OfflineWarningPopup::MODE::NORMAL;
    // The offline warning comes first, whether or not there is a sale. Online, a click without a
    // sale does nothing.
    if (GetService().OfflineMode) StartProcessTask(OfflineWarningPopup::Show(Offline, PopupManager::CloseType::Hide));
    else if (m_Sale) Buy(m_Sale);
}

// The box was already emptied by the purchase.
Task<> CoopMonsterBattleESRewardBoxPopup::HandOver(Sale) {
    // Uses the amount from before the purchase, so ShowSales() must not run between the purchase
    // and this line: it would overwrite m_Saved with the emptied box.
    m_Bought = m_Saved;
    co_return;
}

void CoopMonsterBattleESRewardBoxPopup::OnClick_Help() {
    if (!IsBusy()) StartTask(this, Explain(m_Box));
}

// Takes the box as a parameter instead of using m_Box, since the battle screen also calls it while
// no dialog is open.
Task<> CoopMonsterBattleESRewardBoxPopup::Explain(Shared<RewardBox> box) {
    co_await CommonPopup::Ask(box->Is.Help, CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COOPMONSTERBATTLE_REWARDBOX"),
                              StringUtils::SafeFormat(LocalizeManager::GetWording(box->Is.HelpText), box->Enough()));
}
