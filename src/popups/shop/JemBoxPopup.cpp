/*
 * Shows how full the jewel box is and sells its content. Show() prepares the sales list and opens
 * the dialog, and InitPopup() starts the sales tab. ShowSales() then fills the labels, the gauge
 * and the button from the saved jewels and the limits in the box data. A purchase or a visit to
 * the help writes its result into m_Visit, which Show() returns after closing.
 */
#include "popups/shop/JemBoxPopup.h"

#include "analytics/ActionLogManager.h"
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/JemBoxHelpPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(JemBoxPopup, BASE(SalePopup), FIELD(Fillings), FIELD(TextJemTotalNum), FIELD(TextDescription),
          FIELD(TextJemPurchasable), FIELD(TextJemMaxSaving), FIELD(TextPrice), FIELD(GaugeFill), FIELD(Enough),
          FIELD(BtnBuy), OPERATION(OnClick_Buy), OPERATION(OnClick_Help));

namespace {

int32_t Saved() { return Data::UserData::Instance()->mItem->GetItemNum(Define::Item::Id::JewelBox); }

// May return null. Show() opens no dialog then, so ShowSales() and Explain() use the box without a
// check.
Shared<ShopItemDatas::BoxData> Box() {
    const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
    return products ? products->GetBoxData(ShopItemDatas::JemBoxType::Normal) : nullptr;
}

} // namespace

Task<JemBoxPopup::Visit> JemBoxPopup::Show(Define::ActionLog::CHARGE_LIST_TYPE purpose, Help help) {
    if (!Box()) co_return Visit();
    ActionLogManager::Instance()->chargeListType = static_cast<int64_t>(purpose);
    // Must come before the dialog opens, since ShowSales() takes the first sale of this tab.
    ShopManager::Instance()->Lists->CreateOnSaleDict(Tab::JemBox);
    const auto fill = [help](const Ref<JemBoxPopup>& popup) { popup->InitPopup(help); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<JemBoxPopup>(PopupManager::CloseType::Hide, fill);
    co_return closed ? closed->m_Visit : Visit();
}

void JemBoxPopup::InitPopup(Help help) {
    m_Help = help;
    m_Visit = {};
    Begin(Tab::JemBox);
    // Waits until the dialog has opened, and does so only once, so that the help doesn't return on
    // a later opening.
    if (help == Help::AtOnce) OnOpend.AppendOnce(this, [this] { OnClick_Help(); });
}

void JemBoxPopup::ShowSales() {
    const auto box = Box();
    const int32_t saved = m_Saved = Saved();
    const auto number = [](int32_t num) { return Format("{0}", num); };
    const List<Sale> sales = OnSale(Tab::JemBox);
    // Without a sale the price is a dash and the button stays disabled, however full the box is.
    m_Sale = sales.IsEmpty() ? nullptr : sales[0];
    TextPrice->SetText(m_Sale ? m_Sale->GetFormattedPrice() : Text("–"));
    TextJemTotalNum->SetText(number(saved));
    TextJemPurchasable->SetText(number(box->purchasable));
    TextJemMaxSaving->SetText(number(box->maxsaving));
    TextDescription->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording("JEMBOX_DESCRIPTION"), box->purchasable));
    // With a maximum of 3000, 750 jewels give 0.25. The lower bound of 1 avoids a division by
    // zero.
    const auto share = [&](int32_t num) {
        return std::clamp(static_cast<float>(num) / static_cast<float>(std::max(box->maxsaving, 1)), 0.0f, 1.0f);
    };
    GaugeFill->SetFillAmount(share(saved));
    // Both anchors get the same point, so the mark sits at the same share of the width as the
    // gauge would reach with that number.
    for (const auto set : {&RectTransform::SetAnchorMin, &RectTransform::SetAnchorMax})
        (*Enough.*set)({share(box->purchasable), 0.5f});
    const bool isEnough = saved >= box->purchasable;
    // If 1000 jewels are needed and 3000 fit, then 0 shows picture 0, 400 picture 1, 1000 picture
    // 2 and 3000 picture 3.
    const int filling = saved >= box->maxsaving ? 3 : isEnough ? 2 : saved > 0 ? 1 : 0;
    for (int i = 0; i < Fillings.Count(); ++i) Fillings[i]->SetActive(i == filling);
    BtnBuy->SetInteractable(isEnough && m_Sale, false);
}

void JemBoxPopup::OnClick_Buy() {
    constexpr auto Offline = OfflineWarningPopup::MODE::NORMAL;
    if (GetService().OfflineMode) StartProcessTask(OfflineWarningPopup::Show(Offline, PopupManager::CloseType::Hide));
    else if (m_Sale) Buy(m_Sale);
}

// Returns the displayed number, since the purchase has emptied the box already.
Task<> JemBoxPopup::HandOver(Sale) {
    m_Visit.Jewels = m_Saved;
    co_return;
}

void JemBoxPopup::OnClick_Help() {
    if (!IsBusy()) StartTask(this, Explain());
}

Task<> JemBoxPopup::Explain() {
    // Only WithStage offers a stage. AtOnce opens the help unasked but without that button.
    m_Visit.Plays = co_await JemBoxHelpPopup::Show(Box()->purchasable, m_Help == Help::WithStage);
    // The caller starts the stage, so this dialog has to make way. Otherwise the player returns to
    // the box.
    if (m_Visit.Plays) Close();
}
