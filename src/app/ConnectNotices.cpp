/*
 * Gives the title screen its hooks for schedules, notices and banners. UpdateSchedules empties the
 * news and the banners and lets ScheduleManager hand over the notices again. The others show the
 * board of emergencies, show the banner and tell whether an emergency notice must be shown.
 */
#include "app/ConnectSubsystems.h"
#include "app/TitleBannerManager.h"
#include "app/TitleHooks.h"
#include "events/ScheduleManager.h"
#include "popups/NoticePopup.h"
#include "ui/PopupManager.h"

namespace {

// The news is queued anew with each look at the schedules.
void UpdateSchedules() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const Ref<TitleBannerManager> banners = TitleBannerManager::Instance();
    // Without clearing both, a second look would add the same notices again.
    NoticePopup::Clear();
    banners->Clear();
    const auto add = [banners](Define::Schedule::NOTICETYPE type, const Shared<NoticeManifest>& notice,
                               const Text& id) {
        NoticePopup::AddSchedule(type, *notice, id);
        // A priority of 0 or less keeps a notice off the title banner; it is still in the news.
        if (notice->TitleBannerPriority > 0) banners->SetTitleBannerManifest(*notice, id);
    };
    // Must be set before the update below, so that it is in place when the notices arrive.
    schedules->OnLoadFinishedNotice.Set(banners, add);
    schedules->UpdateActiveSchedules();
}

void ShowEmergencies(const Callback<>& closed) {
    const auto fill = [closed](const Ref<NoticePopup>& board) {
        board->InitPopup(true);
        board->OnClose.Append(Process, [closed] { closed(); });
    };
    PopupManager::Instance()->Show<NoticePopup>("MenuNoticePopup", PopupManager::CloseType::Back, {Process, fill},
                                                closed);
}

} // namespace

void ConnectNotices() {
    TitleHooks& title = GetTitleHooks();
    title.UpdateSchedules = UpdateSchedules;
    title.ShowNotices = ShowEmergencies;
    title.ShowBanners = [] { TitleBannerManager::Instance()->ShowBanner(); };
    title.MustShowEmergencyNotice = [] {
        const auto isForced = [](const Shared<NoticeManifest>& notice) { return notice->EmergencyForceShow != 0; };
        return ScheduleManager::Instance()->mCurrentSchedule_EmergencyNotice.Find(isForced) != nullptr;
    };
}
