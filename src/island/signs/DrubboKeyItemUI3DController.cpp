/*
 * Holds a sign beside its target for a limited time. Init chooses the wording and starts the time
 * if the area is known; OnLateUpdate then places, scales and turns the sign until the time is up.
 * IsInited links the two: while it is false, the update does nothing.
 */
#include "island/signs/DrubboKeyItemUI3DController.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "island/IslandFocus.h"
#include "island/companions/IslandAreaManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"

COMPONENT(DrubboKeyItemUI3DController, FIELD(Target), FIELD(BgObject), FIELD(TextProgress), FIELD(Offset),
          FIELD(ScaleBase), FIELD(DispTimer), FIELD(IsInited));

static Ref<IslandManager> Island() { return IslandManager::HasInstance() ? IslandManager::Instance() : nullptr; }

void DrubboKeyItemUI3DController::Init(int32_t areaId) {
    const Ref<IslandAreaManager> areas = Island() ? Island()->IslandAreaManager : nullptr;
    const bool isKnown = areas && areas->GetReleaseAreaData(areaId);
    // Calling Init again while the sign is running changes the wording but does not prolong the
    // time.
    if (isKnown && !IsInited) DispTimer = DispTime;
    IsInited = isKnown;
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const int32_t passed = Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->ProgressList.Count();
    const bool isAllDone = table && passed == table->progressList.Count(); // the rest comes with an update of the game
    TextProgress->SetText(LocalizeManager::GetWording(isAllDone ? "COMMON_DRUBBO_KEY_ITEM_UPDATE"
                                                                : "COMMON_DRUBBO_KEY_ITEM_DETAIL"));
}

void DrubboKeyItemUI3DController::OnLateUpdate() {
    if (!IsInited || !Island()) return;
    const bool isShown = Target && Island()->Focus->IsDispIcon3D();
    // Comes before the check of the target, so the sign is also hidden when its target has gone.
    // Its time then stands still, but it runs on while the focus merely hides the icons.
    if (BgObject->IsActive() != isShown) SetEnable(isShown);
    if (!Target) return;
    // A zoom of 0 gives 1 and a zoom of 1 gives 0.5, which halves the size and the sideways
    // offsets; the height stays the same.
    const float share = 1 - Island()->CameraController->mCurrentZoom / 2; // smaller in the near view
    const Ref<Transform> place = GetTransform();
    place->SetPosition(Target->GetTransform()->Position() + Vector3(Offset.x * share, Offset.y, Offset.z * share));
    place->SetLocalScale({ScaleBase * share, ScaleBase * share, 1});
    if (Island()->Camera) place->SetRotation(Island()->Camera->GetTransform()->Rotation());
    DispTimer -= Time::Delta();
    if (DispTimer > 0) return;
    DispTimer = 0;
    // Ends the updates and lets the next Init start the full time again.
    IsInited = false;
    SetEnable(false);
}
