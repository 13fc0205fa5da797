/*
 * Asks for the player's age group and saves it for the shop. Each button starts Choose with its
 * group; the two younger groups must first confirm their spending limit. Show returns true only if
 * a group has been saved before the dialog closed.
 */
#include "popups/player/AgeVerificationPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "save/UserData.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(AgeVerificationPopup, BASE(PopupBase), FIELD(Limit15), FIELD(TitleRuby), OPERATION(OnClick_Limit15),
          OPERATION(OnClick_Limit19), OPERATION(OnClick_Over20), OPERATION(OnClick_Question));

Task<bool> AgeVerificationPopup::Show() {
    const auto fill = [](const Ref<AgeVerificationPopup>& popup) { popup->InitPopup(); };
    const Ref<AgeVerificationPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<AgeVerificationPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_HasChosen;
}

void AgeVerificationPopup::InitPopup() {
    m_HasChosen = false;
    // Players who have chosen an older group can't go back to the youngest one.
    Limit15->SetInteractable(Data::UserData::Instance()->mShop->GetAge() == AGE::AGE_UNDER15);
    TitleRuby->SetActive(LocalizeManager::Language() == LANGUAGE::JAPANESE);
}

Routine AgeVerificationPopup::Choose(AGE age) {
    // The oldest group is saved at once, without a question.
    if (age != AGE::AGE_OVER20) {
        const bool isChild = age == AGE::AGE_UNDER15;
        // Both wordings must belong to the same group: under 19 takes PURCHASE_AGETYPE2 and
        // PURCHASE_AMOUNTTYPE2.
        const Text bracket = LocalizeManager::GetWording(isChild ? "PURCHASE_AGETYPE1" : "PURCHASE_AGETYPE2"),
                   limit = LocalizeManager::GetWording(isChild ? "PURCHASE_AMOUNTTYPE1" : "PURCHASE_AMOUNTTYPE2"),
                   text = Format(LocalizeManager::GetWording("PURCHASE_AGECHECK04").View(), bracket, limit);
        const bool isSure =
            co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, "", text);
        // Cancelling the question saves nothing and leaves this dialog open for another choice.
        if (!isSure) co_return;
    }
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mShop->SetAge(age);
    data->SaveShopData();
    // Must be set before closing, since Show reads it from the closed dialog.
    m_HasChosen = true;
    Close();
}

void AgeVerificationPopup::OnClick_Question() {
    StartTask(this, CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly, {},
                                     LocalizeManager::GetWording("PURCHASE_AGECHECK_INFO")));
}
