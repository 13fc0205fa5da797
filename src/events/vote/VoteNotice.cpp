/*
 * Finds the page about the running vote by going from the vote to its schedule, on to the notice
 * and then to the address for the current language. OnEnable shows the button only if the result
 * is a URL, and a tap looks the address up anew.
 */
#include "events/vote/VoteNotice.h"

#include "assets/LocalizeManager.h"
#include "core/extensions/TextExtensions.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/events/NoticeManifest.h"
#include "design/events/ReadManifest.h"
#include "engine/text/Format.h"
#include "events/ScheduleManager.h"
#include "popups/events/NoticePopup.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(VoteNotice, FIELD(Notice), OPERATION(OnClick_Notice));

static Text Address() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const auto vote = schedules->mCurrentSchedule_PopularityVoteData;
    // Each lookup needs the one before it, so a missing vote or schedule skips the rest.
    const auto schedule = vote ? schedules->GetSchedule(ToText(vote->BaseData->InfomationID)) : nullptr;
    const auto notice = schedule ? ReadManifest<NoticeManifest>(*schedule) : nullptr;
    return notice ? NoticePopup::ConvertReservedWordUrl(notice->GetURL(LocalizeManager::Language())) : Text("");
}

void VoteNotice::OnEnable() { Notice->SetActive(Extensions::IsURL(Address())); }

void VoteNotice::OnClick_Notice() { WebViewDialog::Show(Address()); }
