/*
 * Picks finds that give something now, turns the camera to them and decides what the button
 * offers. IsAvailable is the common test; IsCollectable narrows it to what can be taken without a
 * meeting. FocusNextActiveTarget keeps its place in FocusNextIndex between calls, and
 * GetTapEventBtnType, which OnUpdate calls while online, remembers the last number of finds to
 * notice when enough are ready again.
 */
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"
#include "island/IslandTouch.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "island/tapevents/IslandTapEventUI3D.h"
#include "save/UserData.h"

#include <limits>

// How the player finds what is to be had on the island.
namespace {

bool IsBoss(int32_t id) {
    const auto event = IslandTapEventManager::FindInfo(id);
    return event && event->eventtype == IslandTapEventData::eEventType::BossQuest;
}

} // namespace

bool IslandTapEventManager::IsCollectable(int32_t id) {
    using Type = IslandTapEventData::eEventType;
    const auto event = FindInfo(id);
    return event && (event->eventtype == Type::Jem || event->eventtype == Type::Item) && IsAvailable(id);
}

int32_t IslandTapEventManager::GetEnableTapEventIdNearFromCamera(bool exceptBossQuest) const {
    if (!IslandManager::HasInstance()) return -1;
    const Vector3 middle = IslandManager::Instance()->Touches->GetRayHitGroundPos();
    int32_t nearest = -1;
    float least = std::numeric_limits<float>::max();
    for (const auto& event : Data::UserData::Instance()->mIsland->TapEventDataList) {
        const auto id = static_cast<int32_t>(event->Id);
        const Ref<IslandTapEventUI3D> mark = MarkOf(id);
        // A find whose mark hasn't loaded can't be chosen, as the distance is measured to the
        // mark.
        if (!mark || !IsAvailable(id) || (exceptBossQuest && IsBoss(id))) continue;
        const float far = Distance(mark->GetFillObject()->GetTransform()->Position(), middle);
        // With distances of 5, 3 and 3 the second find wins, since an equal one doesn't replace
        // it.
        if (far >= least) continue;
        least = far;
        nearest = id;
    }
    return nearest;
}

void IslandTapEventManager::FocusTargetWithTapEventId(int32_t id, bool isZoom) const {
    constexpr float Near = 0.5f;
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    if (!island || !island->CameraController || !MarkOf(id)) return;
    // Without isZoom the current zoom is kept if it is already below the limit, and otherwise
    // lowered to just under it.
    const float zoom = isZoom ? Near
                              : std::min(island->CameraController->mCurrentZoom,
                                         IslandFocus::NearestZoomOfMarks - 0.01f); // where the mark still shows
    island->Focus->LookAt(GetTapEventObject(id)->GetTransform()->Position(), zoom);
}

void IslandTapEventManager::FocusNextActiveTarget() {
    const List<int32_t> ids = TapEventObjectList.Keys();
    if (ids.IsEmpty()) return;
    if (FocusNextIndex < 0) {
        const int32_t nearest = ids.IndexOf(GetEnableTapEventIdNearFromCamera(true));
        // One before the nearest, as the loop steps on before it looks. With the nearest at 2 this
        // is 1, and the loop begins at 2. With the nearest at 0, or none at all, it is -1 and the
        // loop begins at 0.
        if (nearest >= 0) FocusNextIndex = nearest - 1;
    }
    // Looks at each id at most once, so it ends even if nothing is ready. The remainder leads from
    // the last id back to the first, and also brings the index into range if the list has become
    // shorter.
    for (int32_t tries = 0; tries < ids.Count(); ++tries) {
        FocusNextIndex = (FocusNextIndex + 1) % ids.Count();
        const int32_t id = ids[FocusNextIndex];
        if (!IsBoss(id) && IsAvailable(id)) return FocusTargetWithTapEventId(id, false);
    }
}

int32_t IslandTapEventManager::GetEnableTapEventNum(bool exceptBossQuest) const {
    int32_t count = 0;
    for (const int32_t id : TapEventObjectList.Keys()) count += IsAvailable(id) && !(exceptBossQuest && IsBoss(id));
    return count;
}

// Returns what the button does. Once enough finds are ready, the player may take all at once. If they decline, they are
// asked again the next time that there are enough.
IslandTapEventManager::TapEventBtnType IslandTapEventManager::GetTapEventBtnType() {
    constexpr int32_t Enough = 3;
    int32_t num = 0;
    for (const int32_t id : TapEventObjectList.Keys()) num += IsCollectable(id);
    // Going from 2 to 3 lifts an earlier refusal, going from 3 to 4 doesn't.
    if (num >= Enough && std::exchange(mPrevEnableNum, num) < Enough) mAllGetCancelled = false;
    // The exchange above doesn't run when num is below 3, so a fall has to be stored here.
    // Otherwise going from 4 to 1 and back to 3 wouldn't lift the refusal.
    mPrevEnableNum = num;
    // Companions count here but not in num, so the button can still search when num is 0.
    if (GetEnableTapEventNum(true) < 1) return TapEventBtnType::NONE;
    const bool canTakeAll = Data::UserData::Instance()->mIsland->IsPassedProgressKey("S0007_22");
    return canTakeAll && num >= Enough && !mAllGetCancelled ? TapEventBtnType::ALLGET : TapEventBtnType::SEARCH;
}
