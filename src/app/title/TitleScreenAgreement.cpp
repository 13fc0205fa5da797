/*
 * Leads the player through the questions before play: the terms, then the codes that came with
 * links, then the way of downloading. SetUpAgreement and TakeLinkedCodes both claim m_IsSettingUp
 * before they start and release it at the end, so their dialogs never run side by side, and
 * TitleScreen::Ready refuses taps meanwhile. A step that returns false ends the sequence and keeps
 * the player on the title.
 */
#include "analytics/MenuLogs.h"
#include "app/states/GameStateManager.h"
#include "app/title/FirstSteps.h"
#include "app/title/GameStateTitle.h"
#include "app/title/InviteCodeButton.h"
#include "app/title/TitleScreen.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Log.h"
#include "popups/player/CampaignCodePopup.h"
#include "popups/player/SetUpGDPRPopup.h"
#include "popups/player/SetUpTermsOfServicePopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

using Define::ActionLog::STEP;
using Define::Common::DownloadResourceMode;
using Flag = Define::OtherFlag::Id;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

} // namespace

Task<bool> TitleScreen::SetUpAgreement(bool isAgreementOnly) {
    // Tests and sets the flag in one step. A second call leaves without clearing it, since it
    // belongs to the first.
    if (std::exchange(m_IsSettingUp, true)) co_return false;
    bool mayGoOn = false;
    try {
        mayGoOn = co_await AskTerms();
        const Ref<GameStateTitle> title = GameStateManager::Instance()->GetGameState<GameStateTitle>();
        // If only the agreements are wanted, or there is no title, the answer to the terms is the
        // result.
        if (mayGoOn && !isAgreementOnly && title) {
            co_await EnterCodes(title);
            mayGoOn = co_await ChooseDownload(title);
        }
    } catch (...) {
        // The player can tap again to retry.
        Log::Error("The way into play: " + DescribeError(std::current_exception()));
        // AskTerms may already have set this to true when a later step throws, and the player
        // would then get into play without that step.
        mayGoOn = false;
    }
    // Reached after success, refusal and error alike. If the flag stayed set, Ready would refuse
    // all later taps.
    m_IsSettingUp = false;
    co_return mayGoOn;
}

void TitleScreen::TakeLinkedCodes(const Ref<GameStateTitle>& title) {
    // Claims the flag before the routine starts; TakeCodes releases it. If a set-up is already
    // running, nothing is changed here and the title keeps the link's codes.
    if (!std::exchange(m_IsSettingUp, true)) StartRoutine(TakeCodes(title));
}

Routine TitleScreen::TakeCodes(Ref<GameStateTitle> title) {
    try {
        co_await EnterCodes(title);
    } catch (...) {
        Log::Error("The code of a link: " + DescribeError(std::current_exception()));
    }
    m_IsSettingUp = false;
}

Task<bool> TitleScreen::AskTerms() {
    if (SetUpTermsOfServicePopup::NeedToShow()) {
        const bool hasAgreed = co_await SetUpTermsOfServicePopup::Show();
        if (!hasAgreed) co_return false;
        if (NoteFirstStep(Flag::FirstTermsOfService, STEP::SYSTEM_POLICY))
            Data::UserData::Instance()->mItem->OnInitialAcquisition();
    }
    // The answer isn't evaluated: unlike the terms, this dialog lets the player continue either
    // way.
    if (SetUpGDPRPopup::NeedToShow()) co_await SetUpGDPRPopup::Show();
    co_return true;
}

Task<> TitleScreen::EnterCodes(Ref<GameStateTitle> title) {
    // Leaves before the link's flags are cleared, so the codes are kept for a later call with a
    // connection.
    if (GetService().OfflineMode) co_return;
    // Each code dialog waits until no other popup is open.
    const auto isAlone = [] { return PopupManager::Instance()->GetActivePopupCount() == 0; };
    // The exchange comes first, so the flag is cleared even if the player already has the reward,
    // and a link asks only once.
    if (std::exchange(title->fromInviteFriendDeeplink, false) && !ThePlayer().GotInvitedReward) {
        co_await Until(isAlone);
        co_await Invitation->InputInviteCode(title->inviteCodeOnDeeplink, true);
        ActionLog::Send_step({.step = STEP::SYSTEM_FRIEND_INVITE, .place = Define::ActionLog::TutorialPlace::First});
    }
    if (std::exchange(title->fromSerialCodeDeeplink, false)) {
        co_await Until(isAlone);
        const bool isRedeemed =
            co_await CampaignCodePopup::Show(PopupManager::CloseType::Close, title->serialCodeOnDeeplink);
        // The code is forgotten only when redeemed. Otherwise it stays in the title, but the
        // dialog doesn't open by itself until the flag of the link is set again.
        if (isRedeemed) title->serialCodeOnDeeplink = "";
        const Text headline = LocalizeManager::GetWording("OPTIONCAMPAIGN_TITLE"),
                   text = LocalizeManager::GetWording("OPTIONCAMPAIGN_SUCCESS");
        if (isRedeemed) co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, headline, text);
        ActionLog::Send_step({.step = STEP::SYSTEM_CAMPAIGN_CODE, .place = Define::ActionLog::TutorialPlace::First});
    }
}

// Lets a new player choose how to download the game's data. Returns false if there isn't enough storage, or if the
// player wants to wait.
Task<bool> TitleScreen::ChooseDownload(Ref<GameStateTitle> title) {
    Data::User::Player& player = ThePlayer();
    // Once everything has been downloaded, the sizes needn't be determined again.
    if (player.OtherFlag.IsOn(Flag::FirstResourceDownloaded)) co_return true;
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const List<Text> labels = layer->GetAllLabels();
    const int64_t size = co_await layer->GetDownloadSizeAsync(labels);
    // Without the server's catalog, it is unknown what is missing.
    if (size < 1 && ZUNBridge::IsInternetReachable() && layer->HasExternalCatalog())
        player.OtherFlag.On(Flag::FirstResourceDownloaded);
    // A size below 1 means that nothing is known to be missing. If the flag couldn't be set above,
    // the player still continues and the next call measures again. Offline, play goes on even with
    // missing data.
    if (size < 1 || GetService().OfflineMode) co_return true;

    // After an update there is no choice: everything is downloaded. The flag is cleared and saved
    // only when the download has succeeded, so after a refusal or an error the next attempt comes
    // here again.
    if (player.OtherFlag.IsOn(Flag::ForceDownloadAfterVersionUp)) {
        player.DLResMode = DownloadResourceMode::Full;
        const bool mayPlay = co_await title->CheckDownloadRoutine();
        if (!mayPlay) co_return false;
        player.OtherFlag.Off(Flag::ForceDownloadAfterVersionUp);
        Data::UserData::Instance()->SavePlayerData();
        co_await title->UseDownloads();
        co_return true;
    }

    const auto choice =
        co_await AssetsDLPopup::ShowChoiceDownloadMethod(labels, "RESOURCEDL_CHOICE_METHOD", size, true);
    const bool downloadsWhilePlaying = choice == AssetsDLPopup::SELECT::DL_PLAYING;
    const bool hasRoom = DownloadManager::IsEnoughStorageCapacity(size);
    if (!hasRoom && downloadsWhilePlaying) co_await AssetsDLPopup::RefuseForStorage(size);
    // In the other cases, the dialog has told the player why.
    if (!hasRoom && choice != AssetsDLPopup::SELECT::DL) co_return false;
    if (downloadsWhilePlaying) player.DLResMode = DownloadResourceMode::Yet;
    // Sets the flag in both directions, so that another choice also undoes an earlier decision to
    // download during play.
    player.OtherFlag.Set(Flag::FirstResourceDownloadingInTheBack, downloadsWhilePlaying);
    NoteFirstStep(Flag::FirstResourceDownloadSelect,
                  downloadsWhilePlaying ? STEP::SYSTEM_DL_START : STEP::SYSTEM_DL_AFTER);
    // Saves once, after the mode and the flags have been changed, so that they are stored
    // together.
    Data::UserData::Instance()->SavePlayerData();
    co_return true;
}
