/*
 * Fills a question with the texts of the requested tap event and passes the answer on. OK starts
 * the event as a task and calls the first callback, while Cancel restores the header, footer and
 * island input before it calls the second. InitPopup must run first, since it supplies both
 * callbacks.
 */
#include "popups/island/TapEventPopup.h"

#include "assets/LocalizeManager.h"
#include "core/hooks/IslandHooks.h"
#include "engine/ui/Label.h"
#include "home/HomeHud.h"
#include "island/IslandInputManager.h"
#include "island/tapevents/IslandTapEventManager.h"

COMPONENT(TapEventPopup, BASE(PopupBase), FIELD(TextTitle), FIELD(TextSentence), FIELD(TextButtonCancel),
          FIELD(TextButtonOk));

static Task<> Begin(Ref<IslandTapEventManager> events) {
    if (co_await events->StartTapEvent()) IslandHooks::BeginStage();
}

void TapEventPopup::InitPopup(const Callback<>& closeOkCB, const Callback<>& closeCancelCB) {
    CloseOkCB = closeOkCB;
    CloseCancelCB = closeCancelCB;
    const auto event = IslandTapEventManager::FindInfo(IslandTapEventManager::Instance()->RequestTapEventId);
    // The callbacks are stored by now, so both buttons still report an answer when the event has
    // no record.
    if (!event) return;
    TextTitle->SetText(LocalizeManager::GetWording(event->wordingtitle));
    TextSentence->SetText(LocalizeManager::GetWording(event->wordingdescription));
    TextButtonCancel->SetText(LocalizeManager::GetWording(event->wordingselectionno));
    TextButtonOk->SetText(LocalizeManager::GetWording(event->wordingselectionyes));
}

void TapEventPopup::OK() {
    const Ref<IslandTapEventManager> events = IslandTapEventManager::Instance();
    // Started on the manager and not on the dialog, which closes right after this.
    StartTask(events, Begin(events));
    // Takes the callback out before calling it, so that it can't run twice for one InitPopup.
    std::exchange(CloseOkCB, {})();
    PopupBase::OK();
}

void TapEventPopup::Cancel() {
    if (HomeGame::IsExist()) HomeGame::Instance()->Hud->ShowHeaderFooter();
    IslandInputManager::Instance()->EnableInput();
    std::exchange(CloseCancelCB, {})();
    PopupBase::Cancel();
}
