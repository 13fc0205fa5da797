/*
 * Handles taps on the island's finds in two parts. The click handlers check whether a find can be
 * collected, store its number in the manager's RequestTapEventId and change the home's state; the
 * states then read that number and run the event. Monsters have a state of their own, since they
 * lead to a puzzle and back.
 */
#include "home/island/HomeTapEvents.h"

#include "assets/LocalizeManager.h"
#include "core/hooks/IslandHooks.h"
#include "home/HomeHud.h"
#include "home/companions/HomeSpeech.h"
#include "island/tapevents/IslandTapEventController.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "island/tapevents/IslandTapEventUI3D.h"
#include "popups/island/GetAllTapEventPopup.h"
#include "popups/items/GetItemPopup.h"
#include "puzzle/results/TapEventGain.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "session/ServiceState.h"

using S = HomeGame::STATE;
using Type = IslandTapEventData::eEventType;

static Ref<IslandTapEventManager> Events() { return IslandTapEventManager::Instance(); }

void HomeTapEvents::OnClick_TapEvent(const Ref<IslandTapEventController>& spot) {
    constexpr float HintSeconds = 4;
    // Taps are dropped while the home is busy, so that they can't replace a state that is still
    // running.
    if (GetService().OfflineMode || !HomeGame::IsExist() || HomeGame::Instance()->IsBusy() || !spot) return;
    const auto event = IslandTapEventManager::FindInfo(spot->TapEventId);
    if (!event) return;
    // The story hasn't reached this find yet. The spot speaks a hint, if the event has a text for
    // it, but not over speech that is already running there.
    if (!Data::UserData::Instance()->mIsland->IsPassedProgressKey(event->releasecondition)) {
        if (!event->wordingnotopentext.IsEmpty() && !HomeGame::Instance()->Speech->IsSpeaking(spot->GetSceneObject()))
            IslandHooks::ShowFlavorText(spot->GetSceneObject(), LocalizeManager::GetWording(event->wordingnotopentext),
                                        HintSeconds, false);
        return;
    }
    if (IslandTapEventManager::IsAvailable(event->id)) {
        // Must be set before the change of state, because OnTapEvent_Enter looks the event up by
        // it.
        Events()->RequestTapEventId = event->id;
        return HomeGame::Instance()->ChangeState(event->eventtype == Type::BossQuest ? S::TapStrayBossQuest
                                                                                     : S::TapEvent);
    }
    // The find is unlocked but has nothing to collect now, so the tap is answered only by an
    // animation on its sign.
    if (const auto mark = spot->GetSceneObject()->GetComponent<IslandTapEventUI3D>(Search::Below))
        mark->SetEmptyOpenAnim(IslandTapEventUI3D::EMPTYOPENANIMREQUEST::OPEN);
}

void HomeTapEvents::OnClick_FocusNextTapEvent() { Events()->FocusNextActiveTarget(); }

void HomeTapEvents::FocusNearest() {
    Events()->FocusTargetWithTapEventId(Events()->GetEnableTapEventIdNearFromCamera(true), false);
}

// An item number of 0 means that no trophy is waiting.
bool HomeTapEvents::HasTrophy() { return TapEventGain::LastTrophy.Item.ItemId > 0; }

// Hides the header and the footer only for companions. Other things are collected at once.
Task<> HomeTapEvents::OnTapEvent_Enter(HomeGame& home) {
    const auto event = IslandTapEventManager::FindInfo(Events()->RequestTapEventId);
    if (event && event->eventtype == Type::Mewkin) home.Hud->HideHeaderFooter();
    co_await Events()->StartTapEvent();
}

// Leads to the monster's stage, and shows the reward after the return.
Task<> HomeTapEvents::OnTapStrayBossQuest_Enter(HomeGame& home) {
    // This state is entered twice for one monster: before the fight without a trophy, and after a
    // win with one. The trophy is therefore tested first, or the return would start the event
    // again.
    if (HasTrophy()) co_await Events()->ShowBossQuestReward();
    else if (co_await Events()->StartTapEvent()) co_return home.ChangeState(S::GoToPuzzle);
}

Task<> HomeTapEvents::OnTapEventAllGet_Enter(HomeGame&) {
    // The rewards are first only displayed. They are collected below, after the player has agreed.
    const auto answer = co_await GetAllTapEventPopup::Show(Events()->ShowAllEnableTapEventRewards());
    // Any answer but OK must undo the display. With OK, an empty list of items opens no popup.
    if (answer != GetAllTapEventPopup::SelectedItem::OK) Events()->CancelAllGetFunction();
    else if (const List<WinEntry> items = Events()->GetAllEnableTapEventRewards(); !items.IsEmpty())
        co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("TAPEVENT_GET_ALL_POPUP"),
                                            PopupManager::CloseType::Close);
}
