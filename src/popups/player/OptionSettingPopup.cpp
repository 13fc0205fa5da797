#include "popups/player/OptionSettingPopup.h"

#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/TMPFontSetter.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/ui/Toggle.h"
#include "popups/player/CampaignCodePopup.h"
#include "popups/player/SettingSwitches.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/shop/Shop.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"

COMPONENT(OptionSettingPopup, BASE(PopupBase), FIELD(Music), FIELD(Se), FIELD(PuzzleDirection), FIELD(Vibration),
          FIELD(CacheClear), FIELD(AllDownload), FIELD(Campaign), FIELD(VIPRecovery), OPERATION(OnClick_Notification),
          OPERATION(OnClick_Language), OPERATION(OnClick_EnergySaving), OPERATION(OnClick_Campaign),
          OPERATION(OnClick_CacheClear), OPERATION(OnClick_AllDownload), OPERATION(OnClick_VIPRecovery));

namespace {

using CloseType = PopupManager::CloseType;
using Flag = Define::OtherFlag::Id;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

} // namespace

Task<bool> OptionSettingPopup::Show() {
    const auto fill = [](const Ref<OptionSettingPopup>& popup) { popup->m_Restores = false; };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<OptionSettingPopup>("OptionSettingsPopup",
                                                                                           CloseType::Back, fill);
    co_return closed && closed->m_Restores;
}

void OptionSettingPopup::OnEnable() {
    PopupBase::OnEnable();
    SettingSwitches{Music, Se, PuzzleDirection, Vibration}.Show(this);
    const bool isOnTitle = GameStateManager::IsExist() &&
                           GameStateManager::Instance()->CurrentState == GameStateManager::GameStateType::Title;
    CacheClear->SetActive(isOnTitle);
    AllDownload->SetActive(isOnTitle);
    VIPRecovery->GetSceneObject()->SetActive(!isOnTitle);
    VIPRecovery->SetInteractable(
        !Data::UserData::Instance()->mShop->IsVipValid() && PurchaseManager::Instance()->CanMakePayments(), false);
    const Shared<SettingManifest>& settings = GetTables().mSettingManifest;
    Campaign->SetActive(settings && settings->enableCampaignCode && !ThePlayer().IsReviewServer());
}

void OptionSettingPopup::Close(bool muteSe) {
    SettingSwitches::Tell(1);
    PopupBase::Close(muteSe);
}

void OptionSettingPopup::OnClick_Notification() {
    PopupManager::Instance()->Show("OptionSettingsPushNotificationPopup", CloseType::Hide);
}

void OptionSettingPopup::OnClick_Language() {
    PopupManager::Instance()->Show("OptionSettingsLanguagePopup", CloseType::Back);
}

void OptionSettingPopup::OnClick_EnergySaving() {
    PopupManager::Instance()->Show("OptionSettingsEnergySavingPopup", CloseType::Hide);
}

Routine OptionSettingPopup::EnterCode() {
    if (GetService().OfflineMode) {
        OfflineWarningPopup::ShowAbove();
        co_return;
    }
    if (!co_await CampaignCodePopup::Show(CloseType::Back)) co_return;
    const Text text = LocalizeManager::GetWording("OPTIONCAMPAIGN_SUCCESS");
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "", text, CloseType::Back);
}

Routine OptionSettingPopup::AskForRestore() {
    using Buttons = CommonPopup::ButtonType;
    if (GetService().OfflineMode) {
        OfflineWarningPopup::ShowAbove();
        co_return;
    }
    if (ShopManager::Instance()->Buying->IsPurchaseMaintenance()) {
        co_await CommonPopup::Ask("CommonPopupMini", Buttons::Ok, LocalizeManager::GetWording("MAINTENANCE_TITLE"),
                                  LocalizeManager::GetWording("MAINTENANCE_DISABLE_VIPRECOVER"));
        co_return;
    }
    if (!co_await CommonPopup::Ask("RestoreVipConfirmPopup", Buttons::OkAndCancel,
                                   LocalizeManager::GetWording("OPTIONSETTINGS_VIPRECOVERY")))
        co_return;
    m_Restores = true;
    Close();
}

Routine OptionSettingPopup::ClearCache() {
    const bool isSure = co_await CommonPopup::Ask("MenuClearCachePopup", CommonPopup::ButtonType::YesAndNo);
    if (!isSure) co_return;
    DownloadManager::instance->DisposeDownload();
    Data::User::Player& player = ThePlayer();
    player.CanOfflineMode = false;
    if (player.OtherFlag.IsOn(Flag::FirstResourceDownloaded)) player.OtherFlag.On(Flag::FirstResourceDownloadCoercion);
    if (player.OtherFlag.IsOn(Flag::FontDownloaded)) {
        player.OtherFlag.Off(Flag::FontDownloaded);
        TMPFontSetter::Reset();
        LocalizeManager::Reset();
    }
    Data::UserData::Instance()->SavePlayerData();
    PopupManager::Instance()->CloseAll();
    GameStateTransition::Restart(GameStateTransition::State::ReturnTitleFromAnywhereDeleteDLFiles);
}

Routine OptionSettingPopup::DownloadAll() {
    if (GetService().OfflineMode) {
        OfflineWarningPopup::ShowAbove();
        co_return;
    }
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const List<Text> labels = layer->GetAllLabels();
    const int64_t size = co_await layer->GetDownloadSizeAsync(labels);
    if (size <= 0) {
        ThePlayer().OtherFlag.On(Flag::FirstResourceDownloaded);
        const Text text = LocalizeManager::GetWording("RESOURCEDL_NOT_NEED_DOWNLOAD");
        co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::Ok, "", text);
        co_return;
    }
    const auto choice =
        co_await AssetsDLPopup::ShowDownload(labels, "RESOURCEDL_DOWNLOAD_ALL", false, false, CloseType::Back);
    if (choice != AssetsDLPopup::SELECT::DL) co_return;
    PopupManager::Instance()->CloseAll();
    GameStateTransition::Restart();
}
