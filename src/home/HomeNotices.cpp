/*
 * Runs the news and the dialogs about updates, maintenance and downloads. DecideNotice sets
 * HasShowNoticePopup ahead of time, and OnNotice_Enter clears it, so that the news open by
 * themselves once. The dialogs that end at the title share GoToTitle, except the resource check,
 * which restarts the game after saving the new download mode. The service state carries
 * OfflineMode from an unsupported version to the news, which then show a warning instead.
 */
#include "home/HomeNotices.h"

#include "app/states/GameStateTransition.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "design/events/NoticeManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "events/ScheduleManager.h"
#include "home/HomeExits.h"
#include "home/HomeHud.h"
#include "home/HomeRequests.h"
#include "popups/events/NoticePopup.h"
#include "popups/player/ReviewOfferPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/AppUpdatePopup.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/MaintenancePopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"

namespace HomeNotices {
namespace {

using S = HomeGame::STATE;
using CloseType = PopupManager::CloseType;
using Define::Common::DownloadResourceMode;
using Flag = Define::OtherFlag::Id;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

bool HasForcedNotice() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const int64_t skipped = ThePlayer().LastIgnoreReadNoticeTimeStamp;
    for (const auto* notices : {&schedules->mCurrentSchedule_ImportantNotice, &schedules->mCurrentSchedule_OtherNotice})
        if (notices->Find([=](const Shared<NoticeManifest>& notice) { return notice->IsForce(skipped); })) return true;
    return false;
}

// Returns whether the news must open. New players don't see them, since they have other things to learn first.
bool IsNoticeDue() {
    constexpr int32_t FirstStage = 1001015;
    Data::User::Player& player = ThePlayer();
    const bool isForced = HasForcedNotice();
    if (player.OtherFlag.IsOn(Flag::NormalNoticeMode)) {
        const int64_t skipped = player.LastIgnoreReadNoticeTimeStamp;
        // A player who has never skipped the news (0) sees them, and one who has sees them again
        // when IsNextDayRocket finds a new day since then.
        return isForced || skipped == 0 ||
               DateTimeUtil::IsNextDayRocket(DateTime::FromUnixSeconds(skipped), DateTimeUtil::Now());
    }
    // The test for 0 comes first, since without a cleared stage there is no ID to convert.
    if (player.mLatestClearStageID <= 0 ||
        StageIDHelper::StageIDToDisplayID(player.mLatestClearStageID) < StageIDHelper::StageIDToDisplayID(FirstStage))
        return false;
    // Passing the stage turns the daily rule on from the next call; this time only a forced notice
    // opens the news.
    player.OtherFlag.On(Flag::NormalNoticeMode);
    Data::UserData::Instance()->SavePlayerData();
    return isForced;
}

void GoToTitle(HomeGame& home) {
    home.Exits->TransitionOtherGameState(GameStateManager::GameStateType::Title, TipsDisplay::GameToTitle);
}

// What the player must download, and their download mode afterwards.
struct Download {
    List<Text> Labels;
    // Starts as the present mode, so that a result without a change writes back the same value.
    DownloadResourceMode Next = ThePlayer().DLResMode;
    bool IsForced = true;
};

Download FindDownload() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const Data::User::Player& player = ThePlayer();
    Download download;
    const bool isCompact = player.DLResMode == DownloadResourceMode::Compact;
    if (!isCompact && player.DLResMode != DownloadResourceMode::Full) return download;
    // Full checks all labels. Compact checks just the first ones and stays Compact, unless
    // VerifyDownloadResource is on: then it checks all and Next is Full. Other modes have returned
    // above with no labels.
    const bool wantsAll = !isCompact || player.OtherFlag.IsOn(Flag::VerifyDownloadResource);
    download.Labels = wantsAll ? layer->GetAllLabels() : layer->FirstDownloadLabels;
    if (wantsAll) download.Next = DownloadResourceMode::Full;
    // Only Compact with VerifyDownloadResource can be optional: the first two terms are then
    // false, and the catalog flags decide.
    download.IsForced = !isCompact || !wantsAll || layer->HasUpdatableCatalog || player.CatalogChanged;
    return download;
}

} // namespace

// IsNoticeDue stands first because it may switch the player to the daily rule, which happens even
// with no notice to show.
void DecideNotice() { ThePlayer().HasShowNoticePopup = IsNoticeDue() && NoticePopup::Count() > 0; }

Task<> OnNotice_Enter(HomeGame& home) {
    ThePlayer().HasShowNoticePopup = false;
    if (GetService().OfflineMode) {
        co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL, CloseType::Back);
        co_return;
    }
    home.Hud->HideHeaderFooter();
    using Link = NoticePopup::DeepLink;
    const Link place = co_await NoticePopup::Show();
    switch (place) {
        case Link::Shop_Purchase:
        case Link::Shop_VIP:
        case Link::Shop_Jewel:
            // Page 0 is Shop_Purchase and the others follow by their distance from it, so the
            // order of these links must match the shop's pages.
            home.Requests->ShopPage = static_cast<int32_t>(place) - static_cast<int32_t>(Link::Shop_Purchase);
            home.ChangeState(S::Shop);
            break;
        case Link::Event_PowerUp:
            if (ScheduleManager::Instance()->mCurrentSave_PowerUp()) home.ChangeState(S::EventPowerUp);
            break;
        default: break;
    }
}

Task<> OnShowAppUpdate_Enter(HomeGame&) {
    using Type = AppUpdatePopup::TYPE;
    co_await AppUpdatePopup::Show(GetService().IsSupportVersion ? Type::SupportVersion : Type::NotSupportVersion,
                                  CloseType::Close);
    GetService().RequestAppUpdatePopup = false;
    if (!GetService().IsSupportVersion) GetService().OfflineMode = true;
}

// These two dialogs only lead to the title.
Task<> OnMaintenanceGoToTitle_Enter(HomeGame& home) {
    co_await MaintenancePopup::Show(false);
    GoToTitle(home);
}

Task<> OnNeedUpdateGoToTitle_Enter(HomeGame& home) {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COMMON_Update_NeedGotoTitle_Title"),
                              LocalizeManager::GetWording("COMMON_Update_NeedGotoTitle_Desc"), CloseType::Close);
    GoToTitle(home);
}

Task<> OnResourceNeedUpdateGoToTitle_Enter(HomeGame&) {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    co_await layer->LoadRemoteCatalog();
    co_await Until([=] { return !layer->IsBusy(); });
    Data::User::Player& player = ThePlayer();
    // This reads HasUpdatableCatalog, so it has to run before ResetUpdatableCatalogFlag below.
    const Download download = FindDownload();
    const int64_t size = download.Labels.IsEmpty() ? 0 : co_await layer->GetDownloadSizeAsync(download.Labels);
    layer->ResetUpdatableCatalogFlag();
    // An empty list of labels ends here too: nothing is left to load, so the next mode is stored
    // and CatalogChanged is cleared.
    if (size < 1) {
        player.DLResMode = download.Next;
        player.CatalogChanged = false;
        Data::UserData::Instance()->SavePlayerData();
    } else if (co_await AssetsDLPopup::ShowGotoTitle(size, download.IsForced) == AssetsDLPopup::SELECT::TITLE) {
        // If the player chooses otherwise, nothing is saved here and CatalogChanged keeps its
        // value.
        player.CanVeiryResourceInInit = player.AutoTitleResCheck = true;
        player.DLResMode = DownloadResourceMode::Full;
        Data::UserData::Instance()->SavePlayerData();
        PopupManager::Instance()->CloseAll();
        co_return GameStateTransition::Restart();
    }
}

Task<> OnShowReviewOfferPopup_Enter(HomeGame&) {
    co_await ReviewOfferPopup::Show();
    // Players who have gone to write a review are not asked again.
    if (ThePlayer().OtherFlag.IsOn(Flag::OpenReviewPopup)) ThePlayer().OtherFlag.On(Flag::IsWatchedReviewPopup);
    // Saves whether or not the flag was turned on.
    UserDataManager::Instance()->Save();
}

} // namespace HomeNotices
