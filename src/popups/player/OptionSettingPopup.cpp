/*
 * Opens the settings dialog and runs what its buttons lead to. Show sets up what depends on the
 * caller, and OnEnable what depends on the save, the shop and the server. Buttons that start a
 * Routine go through Do, which refuses while m_IsBusy is set, whereas notifications and energy
 * saving open their dialogs directly. A restore isn't carried out here: AskForRestore notes the
 * wish in m_Restores and closes the popup, and Show hands it to its caller.
 */
#include "popups/player/OptionSettingPopup.h"

#include "app/states/GameStateTransition.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/ui/Toggle.h"
#include "popups/player/CampaignCodePopup.h"
#include "popups/player/OptionSettingLanguagePopup.h"
#include "popups/player/OptionSettingsDeleteIDPopup.h"
#include "popups/player/OptionSettingsEnergySavingPopup.h"
#include "popups/player/OptionSettingsPushNotificationPopup.h"
#include "popups/player/SettingSwitches.h"
#include "popups/player/WholeDownload.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/shop/Shop.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"

COMPONENT(OptionSettingPopup, BASE(PopupBase), FIELD(Music), FIELD(Se), FIELD(PuzzleDirection), FIELD(Vibration),
          FIELD(CacheClear), FIELD(AllDownload), FIELD(Campaign), FIELD(VIPRecovery), OPERATION(OnClick_Notification),
          OPERATION(OnClick_Language), OPERATION(OnClick_EnergySaving), OPERATION(OnClick_Campaign),
          OPERATION(OnClick_CacheClear), OPERATION(OnClick_AllDownload), OPERATION(OnClick_VIPRecovery),
          OPERATION(OnClick_AccountDelete));

namespace {

using CloseType = PopupManager::CloseType;
using Flag = Define::OtherFlag::Id;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Returns true if the game is offline, and tells the player so.
bool IsOffline() {
    // The warning isn't awaited, so the calling routine ends while it may still be on screen.
    if (GetService().OfflineMode) OfflineWarningPopup::ShowAbove();
    return GetService().OfflineMode;
}

} // namespace

Task<bool> OptionSettingPopup::Show(bool isOnTitle) {
    const auto fill = [isOnTitle](const Ref<OptionSettingPopup>& popup) {
        // Clears both flags, so that an answer from an earlier opening can't reach this caller if
        // the popup object is used again.
        popup->m_Restores = popup->m_IsBusy = false;
        popup->CacheClear->SetActive(isOnTitle);
        popup->AllDownload->SetActive(isOnTitle);
        popup->VIPRecovery->GetSceneObject()->SetActive(!isOnTitle);
    };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<OptionSettingPopup>(
        "OptionSettingsPopup", isOnTitle ? CloseType::Hide : CloseType::Back, fill);
    // Without a popup there is no wish to restore either.
    co_return closed && closed->m_Restores;
}

void OptionSettingPopup::OnEnable() {
    PopupBase::OnEnable();
    SettingSwitches{Music, Se, PuzzleDirection, Vibration}.Show(this);
    // Restoring needs a device that can make payments, and is offered only while no subscription
    // is valid.
    VIPRecovery->SetInteractable(
        !Data::UserData::Instance()->mShop->IsVipValid() && PurchaseManager::Instance()->CanMakePayments(), false);
    const Shared<SettingManifest>& settings = GetTables().mSettingManifest;
    // The button stays hidden without the manifest, and on a review server even if codes are
    // enabled.
    Campaign->SetActive(settings && settings->enableCampaignCode && !ThePlayer().IsReviewServer());
}

void OptionSettingPopup::Close() {
    // Only this overload looks at m_IsBusy; Close(bool) goes ahead regardless.
    if (!m_IsBusy) PopupBase::Close();
}

void OptionSettingPopup::Close(bool muteSe) {
    SettingSwitches::Tell(1);
    PopupBase::Close(muteSe);
}

void OptionSettingPopup::OnClick_Notification() { StartTask(this, OptionSettingsPushNotificationPopup::Show()); }

void OptionSettingPopup::OnClick_EnergySaving() { StartTask(this, OptionSettingsEnergySavingPopup::Show()); }

Routine OptionSettingPopup::EnterCode() {
    if (IsOffline()) co_return;
    // Leaving the code dialog without success ends the routine silently.
    if (!co_await CampaignCodePopup::Show(CloseType::Back)) co_return;
    const Text text = LocalizeManager::GetWording("OPTIONCAMPAIGN_SUCCESS");
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "", text, CloseType::Back);
}

Routine OptionSettingPopup::DeleteAccount() {
    if (!IsOffline()) co_await OptionSettingsDeleteIDPopup::Show();
}

Routine OptionSettingPopup::AskForRestore() {
    using Buttons = CommonPopup::ButtonType;
    if (IsOffline()) co_return;
    // Checked before the question, so that the player doesn't confirm something that the shop
    // can't do at the moment.
    if (ShopManager::Instance()->Buying->IsPurchaseMaintenance()) {
        co_await CommonPopup::Ask("CommonPopupMini", Buttons::Ok, LocalizeManager::GetWording("MAINTENANCE_TITLE"),
                                  LocalizeManager::GetWording("MAINTENANCE_DISABLE_VIPRECOVER"));
        co_return;
    }
    if (!co_await CommonPopup::Ask("RestoreVipConfirmPopup", Buttons::OkAndCancel,
                                   LocalizeManager::GetWording("OPTIONSETTINGS_VIPRECOVERY")))
        co_return;
    // Has to be set before Close, because Show reads it as soon as the popup has closed.
    m_Restores = true;
    // This routine doesn't raise m_IsBusy. If it did, Close would do nothing and Show would go on
    // waiting.
    Close();
}

Routine OptionSettingPopup::ClearCache() {
    const bool isSure = co_await CommonPopup::Ask("MenuClearCachePopup", CommonPopup::ButtonType::YesAndNo);
    if (isSure) GameStateTransition::RestartWithoutDownloads();
}

Routine OptionSettingPopup::DownloadAll() {
    if (IsOffline()) co_return;
    // Raised until the routine ends, whichever way it leaves, so that Close() and the buttons
    // behind Do have no effect meanwhile.
    const RaisedFlag busy(m_IsBusy);
    if (co_await WholeDownload::Offer("RESOURCEDL_DOWNLOAD_ALL")) co_return;
    // Reached only if Offer returns false. ChooseLanguage reads this flag and then skips its own
    // check.
    ThePlayer().OtherFlag.On(Flag::FirstResourceDownloaded);
    const Text text = LocalizeManager::GetWording("RESOURCEDL_NOT_NEED_DOWNLOAD");
    co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::Ok, "", text);
}

// Lets the player choose a language once everything is downloaded, since some fonts and texts aren't in the installed
// game.
Routine OptionSettingPopup::ChooseLanguage() {
    const RaisedFlag busy(m_IsBusy);
    // Offline mode counts as complete, so IsThere isn't called then.
    const bool hasAll = GetService().OfflineMode || ThePlayer().OtherFlag.IsOn(Flag::FirstResourceDownloaded);
    // Started rather than awaited, so that m_IsBusy drops when this routine ends and isn't held
    // while the language dialog is open.
    if (hasAll || co_await WholeDownload::IsThere()) StartTask(this, OptionSettingLanguagePopup::Show());
}
