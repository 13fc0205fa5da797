/*
 * Finds campaigns that have something to tell, and shows their popups one after another. Check and
 * CheckStock put schedule IDs into two lists of the home's requests, IsStartDue and IsClearDue
 * report whether these hold anything, and the two OnShowDialog methods empty them. Flags in each
 * campaign's save record what the player has seen, which keeps Check from queueing a completed
 * campaign again.
 */
#include "home/events/HomeCollaboCodes.h"

#include "core/DateTimeUtil.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "events/ScheduleManager.h"
#include "home/HomeRequests.h"
#include "popups/events/CollaboCodeListPopup.h"
#include "popups/events/CollaboCodePopup.h"
#include "save/UserData.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/events/EventSaves.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "session/MasterDataLoader.h"
#include "ui/dialogs/PopupManager.h"

namespace HomeCollaboCodes {
namespace {

using Campaign = CollaboCodePopup::Campaign;
using Data::User::EventCollaboCodeSave;
using Mode = CollaboCodePopup::Mode;
using Seen = EventCollaboCodeSave::FlagBit;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Check may run again before a popup was shown, so an ID that is already waiting is not added
// twice.
void Queue(List<Text>& requests, const Text& id) {
    if (!requests.Contains(id)) requests.Add(id);
}

Shared<EventCollaboCodeSave> SaveOf(const Text& scheduleId) {
    return Save().mEventSaves->GetSave(scheduleId).As<EventCollaboCodeSave>();
}

// Tells the player when no codes are left.
Task<> CheckStock(Ref<HomeGame> home, Text project, Text scheduleId) {
    // The parameters are copies, because this continues after the loop in Check has moved on.
    const auto stock = co_await tavro_App_API::ApiRequest::GetPromotionCodeExternalStock.Ask(project, {.Mute = true});
    // Codes are left at 99 of 100 and used up at 100 of 100. Without an answer nothing is queued.
    if (!stock || stock->UseCode < stock->MaxCode) co_return;
    // The start popup also tells that the codes have run out, so a campaign whose start was seen
    // can enter this list again.
    Queue(home->Requests->CollaboCodeStartPopupRequest, scheduleId);
    // A busy home is not interrupted; the ID simply waits in the list.
    if (!home->IsBusy()) home->ChangeState(HomeGame::STATE::Enter);
}

// Keeps the next dialog from opening while another one is still active.
Task<> UntilAlone() {
    co_await Until([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
}

// Shows the code. The player first chooses a platform if the code depends on it.
Task<> ShowCode(Text scheduleId) {
    const Campaign campaign = CollaboCodePopup::FindCurrent(scheduleId);
    if (!campaign) co_return;
    // The choice is needed only until a code is issued. If the player leaves the list without
    // choosing, no code is shown.
    if (!campaign->NeedPlatformSelection() || campaign->IsCodeIssued()) {
        co_await CollaboCodePopup::Show(scheduleId, Mode::Code);
    } else if (const Campaign chosen = co_await CollaboCodeListPopup::Show(scheduleId)) {
        co_await CollaboCodePopup::Show(chosen);
    }
    co_await UntilAlone();
}

} // namespace

void Check(HomeGame& home) {
    if (!ScheduleManager::IsExist() || !MasterDataLoader::IsRemoteDataLoaded) return;
    for (const Campaign& campaign : ScheduleManager::Instance()->mCurrent_CollaboCodeManifest) {
        const Shared<EventCollaboCodeSave> save = campaign->GetSave();
        if (!save || !campaign->IsEnable()) continue;
        const Text& id = campaign->schedule->ScheduleID;
        const bool isCleared = campaign->IsCleared();
        if (isCleared && !save->Has(Seen::WatchedEndPopup)) Queue(home.Requests->CollaboCodeClearPopupRequest, id);
        const bool canRunOut = campaign->replenishment == 0 && !campaign->projectid.IsEmpty();
        // The stock matters only for an uncompleted campaign whose start the player has seen, who
        // has not been told of the shortage, and for which no check is recorded.
        if (isCleared || !canRunOut || !save->Has(Seen::WatchedStartPopup) || save->Has(Seen::WatchedRunOutOfMsg) ||
            save->mCodeStockCheckTime != 0)
            continue;
        // Set before the request starts, so that another Check during the wait does not send a
        // second one.
        save->mCodeStockCheckTime = DateTimeUtil::NowSeconds();
        StartTask(&home, CheckStock(&home, campaign->projectid, id));
    }
}

bool IsClearDue(HomeGame& home) {
    return MasterDataLoader::IsRemoteDataLoaded && !home.Requests->CollaboCodeClearPopupRequest.IsEmpty();
}
bool IsStartDue(HomeGame& home) {
    return MasterDataLoader::IsRemoteDataLoaded && !home.Requests->CollaboCodeStartPopupRequest.IsEmpty();
}

Task<> OnShowDialogStartCollaboCode_Enter(HomeGame& home) {
    List<Text>& requests = home.Requests->CollaboCodeStartPopupRequest;
    bool isSaved = false;
    // Takes the first ID afresh in each round, since the list can grow while a popup is open. An
    // ID without a save is removed too, or the loop would never end.
    while (!requests.IsEmpty()) {
        const Text id = requests.First();
        if (const Shared<EventCollaboCodeSave> save = SaveOf(id)) {
            co_await CollaboCodePopup::Show(id, Mode::Progress);
            co_await UntilAlone();
            save->Set(Seen::WatchedStartPopup);
            isSaved = true;
        }
        requests.Remove(id);
    }
    if (isSaved) Save().SaveEventData();
}

Task<> OnShowDialogClearCollaboCode_Enter(HomeGame& home) {
    List<Text>& requests = home.Requests->CollaboCodeClearPopupRequest;
    bool isSaved = false;
    while (!requests.IsEmpty()) {
        const Text id = requests.First();
        if (const Shared<EventCollaboCodeSave> save = SaveOf(id)) {
            const bool wantsCode = co_await CollaboCodePopup::Show(id, Mode::Clear);
            co_await UntilAlone();
            save->Set(Seen::WatchedEndPopup);
            save->Set(Seen::WatchedStartPopup); // the campaign was completed before its start was shown
            // Otherwise the start of the campaign would be announced after its end.
            home.Requests->CollaboCodeStartPopupRequest.Remove(id);
            isSaved = true;
            // Comes after the flags are set, so the campaign already counts as seen while the code
            // is on screen.
            if (wantsCode) co_await ShowCode(id);
        }
        requests.Remove(id);
    }
    if (isSaved) Save().SaveEventData();
}

// Returns to the list after each code, until the player closes it without a choice.
Task<> OnOptionConfirmCode_Enter(HomeGame&) {
    while (const Campaign campaign = co_await CollaboCodeListPopup::Show()) co_await CollaboCodePopup::Show(campaign);
}

} // namespace HomeCollaboCodes
