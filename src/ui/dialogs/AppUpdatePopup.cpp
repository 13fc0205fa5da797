/*
 * Tells the player about a newer version and decides whether they may put the update off. Show and
 * ShowOverAll both fill the dialog through InitPopup, which chooses the wording and hides the
 * close button where CanGoOn refuses. The update button opens the store and leaves the dialog as
 * it is, while the close button leads back to the game or to the title.
 */
#include "ui/dialogs/AppUpdatePopup.h"

#include "app/states/GameStateManager.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"

COMPONENT(AppUpdatePopup, BASE(PopupBase), FIELD(CloseButton), FIELD(Body), OPERATION(OnClick_Close),
          OPERATION(OnClick_Update));

namespace {

// By TYPE.
constexpr const char* Texts[] = {"COMMON_APPUPDATE_NEW", "COMMON_APPUPDATE_NEEDED", "COMMON_APPUPDATE_FRIEND",
                                 "COMMON_APPUPDATE_PRESENT"};

bool CanGoOn(AppUpdatePopup::TYPE type) {
    using Flag = Define::OtherFlag::Id;
    using enum AppUpdatePopup::TYPE;
    // The rest of the game works with this version.
    if (type == FriendVersionIsHigher || type == PresentVersionIsHigher) return true;
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const auto has = [&](Flag flag) { return player.OtherFlag.IsOn(static_cast<int32_t>(flag)); };
    if (!player.CanOfflineMode) return false;
    // SupportVersion needs no more than offline mode. NotSupportVersion also needs the first two
    // flags set and the third one clear.
    return type != AppUpdatePopup::TYPE::NotSupportVersion ||
           (has(Flag::FirstLogined) && has(Flag::IsInitScheduleSetting) && !has(Flag::FirstResourceDownloadCoercion));
}

} // namespace

Task<> AppUpdatePopup::Show(TYPE type, PopupManager::CloseType closeType) {
    const auto fill = [type](const Ref<AppUpdatePopup>& popup) { popup->InitPopup(type); };
    co_await PopupManager::Instance()->ShowAndWait<AppUpdatePopup>(closeType, fill);
}

void AppUpdatePopup::ShowOverAll(const Callback<>& opened) {
    const auto fill = [opened](const Ref<AppUpdatePopup>& popup) {
        popup->InitPopup(TYPE::NotSupportVersion);
        opened();
    };
    // "opened" is passed twice: within fill for a dialog that is there, and as the last argument
    // for one that can't be shown.
    PopupManager::Instance()->ShowOverAll<AppUpdatePopup>("AppUpdatePopup", PopupManager::CloseType::Back,
                                                          {Process, fill}, opened);
}

void AppUpdatePopup::InitPopup(TYPE type, const Callback<>& cancel) {
    m_Cancel = cancel;
    // The type is the index, so Texts must keep the order of TYPE: FriendVersionIsHigher is 2 and
    // gets COMMON_APPUPDATE_FRIEND.
    Body->SetText(LocalizeManager::GetWording(Texts[static_cast<int>(type)]));
    CloseButton->SetActive(CanGoOn(type));
}

void AppUpdatePopup::OnClick_Close() {
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    // One of the two is enough to go on: being outside a stage, or having a supported version.
    if (manager->CurrentState != GameStateManager::GameStateType::Puzzle || GetService().IsSupportVersion) {
        m_Cancel();
        Close();
        return;
    }
    // A stage can't continue with a version that the server no longer supports, so this leads to the title.
    Data::UserData::Instance()->mPlayer->HasShowNoticePopup = true;
    // The open dialogs and the download end before the title is requested.
    PopupManager::Instance()->CloseAll();
    DownloadManager::instance->DisposeDownload();
    manager->ManualFadeInSkip = false;
    manager->SetFadeParam(Color::Black, 0.5f, FadeType::WAVESCREEN, TipsDisplay::PuzzleOther);
    manager->SetNextGameState(GameStateManager::GameStateType::Title);
}

void AppUpdatePopup::OnClick_Update() { Desktop::Get().Browse(Define::Common::STORE_URL()); }
