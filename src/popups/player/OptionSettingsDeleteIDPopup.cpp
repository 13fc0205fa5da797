/*
 * Collects three confirmations and then deletes the account. InitPopup unticks all boxes, and each
 * change of a box decides anew whether the delete button shows. OnClick_Delete tests the same
 * condition once more and starts Delete, which waits for the server and then either moves on to
 * the finish popup or restores the first text, so that the player can try again.
 */
#include "popups/player/OptionSettingsDeleteIDPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "popups/player/AccountDeletion.h"
#include "popups/player/OptionSettingsDeleteIDFinishPopup.h"
#include "save/UserData.h"
#include "save/shop/Shop.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingsDeleteIDPopup, BASE(PopupBase), FIELD(AgreeDeleteID), FIELD(KnowNotRecover), FIELD(IsNotVip),
          FIELD(DeleteButton), FIELD(InVipCaution), FIELD(Warning), OPERATION(OnClick_Delete));

Task<> OptionSettingsDeleteIDPopup::Show() {
    const auto fill = [](const Ref<OptionSettingsDeleteIDPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<OptionSettingsDeleteIDPopup>(PopupManager::CloseType::Back, fill);
}

void OptionSettingsDeleteIDPopup::InitPopup() {
    const bool isInVip = Data::UserData::Instance()->mShop->IsVipValid();
    InVipCaution->SetActive(isInVip);
    Warning->GetSceneObject()->SetActive(!isInVip);
    Say("OPTIONSETTINGSDELETEID_BODY");
    // With a valid subscription the player can't tick this box, so CanDelete stays false and the
    // delete button stays hidden.
    IsNotVip->SetInteractable(!isInVip);
    DeleteButton->SetActive(false);
    for (const Ref<Toggle>& box : {AgreeDeleteID, KnowNotRecover, IsNotVip}) {
        box->SetCheckedQuietly(false);
        box->OnChanged.Set(this, [this] { DeleteButton->SetActive(CanDelete()); });
    }
}

void OptionSettingsDeleteIDPopup::Say(const char* key) { Warning->SetText(LocalizeManager::GetWording(key)); }

bool OptionSettingsDeleteIDPopup::CanDelete() const {
    return AgreeDeleteID->IsChecked() && KnowNotRecover->IsChecked() && IsNotVip->IsChecked();
}

void OptionSettingsDeleteIDPopup::OnClick_Delete() {
    if (CanDelete() && !isPause()) StartRoutine(Delete());
}

Routine OptionSettingsDeleteIDPopup::Delete() {
    // Stays in scope until the routine ends, so it also covers the time in the finish popup.
    const Hold untilItIsDone(this);
    Say("OPTIONSETTINGSDELETEID_WAIT"); // the server may take a while
    const bool isDeleted = co_await AccountDeletion::Run();
    if (isDeleted) co_return co_await OptionSettingsDeleteIDFinishPopup::Show();
    Say("OPTIONSETTINGSDELETEID_BODY");
}
