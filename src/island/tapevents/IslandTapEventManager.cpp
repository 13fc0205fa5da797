/*
 * Places the finds on the island and keeps them by id in TapEventObjectList. ReleaseTapEvent
 * writes a save entry for each event whose step has been made, Place loads the object, and Mark
 * adds a mark only if that entry exists. Init goes the whole way, while CheckUpdateTapEvent
 * releases events and marks objects that already stand. Objects and marks load in the background,
 * so m_Round and IsTapUIShow keep late or doubled loads out.
 */
#include "island/tapevents/IslandTapEventManager.h"

#include "analytics/IslandLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/AssetHooks.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventRewardData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/tapevents/IslandTapEventController.h"
#include "island/tapevents/IslandTapEventUI3D.h"
#include "island/tapevents/IslandTapEventUnit.h"
#include "save/UserData.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"

COMPONENT(IslandTapEventManager, FIELD(PerAreaDict));

using Info = IslandTapEventManager::TapEventInfo;

namespace {

Data::User::Island& Save() { return *Data::UserData::Instance()->mIsland; }

// Leaves out unknown events, events meant for a later version than the running one, and those
// already cleared.
bool IsPlaceable(const Shared<Info>& event) {
    return event && event->releaseversion <= Define::Common::Ver && !Save().IsClearTapEvent(event->id);
}
bool IsReleased(const Info& event) { return Save().IsPassedProgressKey(event.releasecondition); }

} // namespace

bool IslandTapEventManager::IsOpen() {
    return !GetService().OfflineMode && AssetHooks::IsRemoteDataLoaded() && !FriendManager::IsVisiting();
}

Shared<Info> IslandTapEventManager::FindInfo(int32_t id) {
    const Shared<IslandTapEventData> table = GetTables().IslandTapEventMasterData;
    return table ? table->GetTapEventInfo(id) : nullptr;
}

bool IslandTapEventManager::IsAvailable(int32_t id) {
    return !Save().IsClearTapEvent(id) && Save().CheckTapEventGetTime(id);
}

// Opens the events whose step has been made. Each gives something at once.
void IslandTapEventManager::ReleaseTapEvent() {
    const Shared<IslandTapEventData> table = GetTables().IslandTapEventMasterData;
    if (!table) return;
    for (const Shared<Info>& event : table->tapiventinfolist) {
        // An event that already has a save entry is skipped, so its time and item stay as they
        // are. That is why this can run at each Init and after each step.
        if (!IsPlaceable(event) || Save().IsTapEvent(event->id) || !IsReleased(*event)) continue;
        const auto data = New<TapEventData>();
        data->Id = event->id;
        data->NextTapTime = DateTimeUtil::NowSeconds();
        const Shared<IslandTapEventRewardData> rewards = GetTables().IslandTapEventRewardMasterData;
        if (const auto item = rewards ? rewards->GetRewarItem(event->id) : nullptr) {
            data->ItemId = item->itemid;
            data->ItemNum = item->itemnum;
            data->Rare = item->itemrare;
        }
        Save().SetTapEvent(data);
        ActionLog::Send_tap_event_release({.tap_event_id = event->id, .tap_event_type = event->eventtype});
        if (event->eventtype == IslandTapEventData::eEventType::BossQuest)
            ActionLog::Send_monster_release({.stage_id = Format("{0}", event->repelid)});
    }
}

void IslandTapEventManager::Init() {
    // Also raises m_Round, so objects still loading are dropped when they arrive.
    if (!IsOpen()) return RemoveAllTapEvents();
    ReleaseTapEvent();
    for (const auto& [area, unit] : PerAreaDict) {
        if (!unit) continue;
        for (const auto& [id, place] : unit->TapEventUnitDict)
            if (place && IsPlaceable(FindInfo(id)) && !GetTapEventObject(id)) Place(id, place);
    }
}

void IslandTapEventManager::Place(int32_t id, const Ref<Transform>& place) {
    const auto arrived = [this, id, place, round = m_Round](const Shared<Template>& original) {
        // Much can change during the load: the place may be gone, the island may have been
        // cleared, or a second Init may have loaded the same find. A load begun in round 0 is
        // dropped once RemoveAllTapEvents has made it 1. Without the last check, two objects could
        // stand in one place and the list would know only one.
        if (!original || !place || round != m_Round || GetTapEventObject(id)) return;
        const Ref<SceneObject> spot = Instantiate(original->Root(), place);
        const auto controller = spot->GetComponent<IslandTapEventController>();
        if (!controller) return Destroy(spot);
        controller->Init(id);
        TapEventObjectList.Put(id, spot);
        // Has to come before Mark, which turns the object on again if the event is open. The other
        // way round, an open secret would stay hidden.
        if (controller->IsSecret) spot->SetActive(false);
        Mark(id);
    };
    // FindInfo can't be null here, as Init has passed the id through IsPlaceable.
    ResManager::Instance()->AddressableLoadAsset<Template>(FindInfo(id)->dispobjectinfo, {this, arrived},
                                                           ResManager::CachePriority::Scene);
}

// Creates the mark of a find that is open.
void IslandTapEventManager::Mark(int32_t id) {
    const Ref<SceneObject> spot = GetTapEventObject(id);
    const auto controller = spot ? spot->GetComponent<IslandTapEventController>() : nullptr;
    if (!controller || controller->IsTapUIShow || !Save().IsTapEvent(id)) return;
    // Set before the load begins, so that a step made in the meantime doesn't ask for a second
    // mark.
    controller->IsTapUIShow = true;
    spot->SetActive(true);
    const auto arrived = [id, controller](const Shared<Template>& original) {
        const auto mark = Instantiate(original->Get<IslandTapEventUI3D>(), controller->GetTransform());
        mark->Init(id, controller);
    };
    const auto failed = [controller] { controller->IsTapUIShow = false; }; // the next step tries again
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::IslandTapEventUI3D_template,
                                                           {controller, arrived}, ResManager::CachePriority::Scene,
                                                           {controller, failed}, {controller, failed});
}

void IslandTapEventManager::CheckUpdateTapEvent() {
    if (!IsOpen()) return;
    ReleaseTapEvent();
    // Finds that have a mark, or whose event isn't open yet, are passed over by Mark itself.
    for (const int32_t id : TapEventObjectList.Keys()) Mark(id);
}

// Offline this gives null even for objects that are still in the list.
Ref<SceneObject> IslandTapEventManager::GetTapEventObject(int32_t id) const {
    return GetService().OfflineMode ? nullptr : TapEventObjectList.Get(id);
}

// Mark hangs the mark below the object, hence the search there. Null while the mark is still
// loading.
Ref<IslandTapEventUI3D> IslandTapEventManager::MarkOf(int32_t id) const {
    const Ref<SceneObject> spot = GetTapEventObject(id);
    return spot ? spot->GetComponent<IslandTapEventUI3D>(Search::Below) : nullptr;
}

void IslandTapEventManager::RemoveTapEvent(int32_t id) {
    // Reads the list directly, because GetTapEventObject gives null offline, which is just when
    // Init has everything removed.
    if (const Ref<SceneObject> spot = TapEventObjectList.Get(id)) Destroy(spot);
    TapEventObjectList.Remove(id);
}

void IslandTapEventManager::RemoveAllTapEvents() {
    // Counts up even if the list is empty, as objects may still be loading.
    ++m_Round;
    for (const int32_t id : TapEventObjectList.Keys()) RemoveTapEvent(id);
}

void IslandTapEventManager::OnUpdate() {
    // Online but before the remote data has loaded, the button keeps its last value.
    if (GetService().OfflineMode) m_Button = TapEventBtnType::NONE;
    else if (AssetHooks::IsRemoteDataLoaded()) m_Button = GetTapEventBtnType();
}
