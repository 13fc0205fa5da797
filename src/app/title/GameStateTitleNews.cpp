/*
 * Rebuilds the lists of news and title banners from the schedules, through a handler that receives
 * each notice, and finds out whether an emergency notice must be shown unasked.
 */
#include "app/title/GameStateTitle.h"
#include "app/title/TitleBannerManager.h"
#include "events/ScheduleManager.h"
#include "popups/events/NoticePopup.h"

// Applies the schedules, and fills the lists of news and banners again.
void GameStateTitle::PutSchedulesInForce() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const Ref<TitleBannerManager> banners = TitleBannerManager::Instance();
    NoticePopup::Clear();
    banners->Clear();
    const auto add = [banners](Define::Schedule::NOTICETYPE type, const Shared<NoticeManifest>& notice,
                               const Text& id) {
        NoticePopup::AddSchedule(type, *notice, id);
        if (notice->TitleBannerPriority > 0) banners->SetTitleBannerManifest(*notice, id);
    };
    // The handler must be set before UpdateActiveSchedules, which reports the notices to it. Both
    // lists are empty by now, so a repeated call doesn't add a notice twice.
    schedules->OnLoadFinishedNotice.Set(banners, add);
    schedules->UpdateActiveSchedules();
}

bool GameStateTitle::MustShowEmergencies() {
    const auto isForced = [](const Shared<NoticeManifest>& notice) { return notice->EmergencyForceShow != 0; };
    return ScheduleManager::Instance()->mCurrentSchedule_EmergencyNotice.Find(isForced) != nullptr;
}

Task<> GameStateTitle::ShowEmergencies() { co_await NoticePopup::Show(true); }
