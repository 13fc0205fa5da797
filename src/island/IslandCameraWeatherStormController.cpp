/*
 * Keeps at most one storm under the camera's transform while the progress is in its range, and
 * plays the states of its animator. CheckAndCreateStorm() starts an asynchronous load or removes
 * the storm, so StormAnimator stays null until the template has come, and OnUpdate() does nothing
 * before that. From then on, each frame compares the place in view with the storm's places, unless
 * a story is playing.
 */
#include "island/IslandCameraWeatherStormController.h"

#include "assets/ResManager.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "guide/stories/StoryDemoManager.h"
#include "island/IslandFocus.h"
#include "save/UserData.h"
#include "save/island/Island.h"

DESCRIBE(IslandCameraWeatherStormController::StormCollider, FIELD(Center), FIELD(Radius));
COMPONENT(IslandCameraWeatherStormController, FIELD(EnableProgress), FIELD(DisableProgress), FIELD(StormTemplateName),
          FIELD(EnableStormColliders));

using State = IslandCameraController::CameraState;

Ref<IslandCameraWeatherStormController> IslandCameraWeatherStormController::Of(const IslandManager& island) {
    const Ref<IslandCameraController> rig = island.CameraController;
    return rig ? rig->GetComponent<IslandCameraWeatherStormController>() : nullptr;
}

bool IslandCameraWeatherStormController::IsDue() const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!table) return false;
    const int32_t first = table->GetProgressIdFromObjectName(EnableProgress),
                  last = table->GetProgressIdFromObjectName(DisableProgress),
                  now = Data::UserData::Instance()->mIsland->GetProgressNow();
    // Both ends belong to the range: with steps 10 to 20, the storm exists at 10 and at 20, but
    // not at 21. A negative id at either end gives no storm.
    return first >= 0 && now >= first && now <= last;
}

void IslandCameraWeatherStormController::CheckAndCreateStorm() {
    if (IsDue()) return Create();
    if (StormObject) Destroy(StormObject);
    StormObject = nullptr;
    StormAnimator = nullptr;
}

void IslandCameraWeatherStormController::Create() {
    // The first call without a storm sets the flag and goes on; calls during the load return here.
    // Success and failure both clear it, so a later step can try again.
    if (StormObject || std::exchange(m_IsLoading, true)) return;
    const Callback<> failed(this, [this] { m_IsLoading = false; });
    const auto place = [this](const Shared<Template>& storm) {
        m_IsLoading = false;
        if (!IsDue() || StormObject) return; // a step has ended the storm meanwhile
        StormObject = Instantiate(storm->Root(), GetTransform());
        StormAnimator = StormObject->GetComponent<Animator>();
        if (StormAnimator) StormAnimator->Play("off");
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(
        StormTemplateName, {this, place}, ResManager::CachePriority::Scene, {this, [failed] { failed(); }}, failed);
}

void IslandCameraWeatherStormController::ChangeStateCameraStormForStory(const Text& state) {
    if (StormAnimator) StormAnimator->Play(state);
}

bool IslandCameraWeatherStormController::IsInside() const {
    const IslandFocus& view = *IslandManager::Instance()->Focus;
    if (view.CheckCameraState(State::BIRDVIEW) || view.CheckCameraState(State::TO_BIRDVIEW)) return false;
    const Vector3 seen = view.CalculatePositionCameraOrigin();
    // Height counts in the distance, and the seen point usually has height 0: a place centred at
    // height 3 with radius 5 reaches only 4 along the ground.
    return EnableStormColliders.Find([&](const StormCollider& place) { return place.IsHit(seen); }) != nullptr;
}

void IslandCameraWeatherStormController::OnUpdate() {
    if (!StormAnimator || !IslandManager::HasInstance()) return;
    if (IslandHooks::IsStoryPlaying()) {
        constexpr int32_t FirstWithStorm = 23000, LastWithStorm = 23999;
        const int32_t story = StoryDemoManager::IsExist() ? StoryDemoManager::Instance()->StoryId : -1;
        const bool leadsStorm = story >= FirstWithStorm && story <= LastWithStorm;
        // Stories from 23000 to 23999 keep the state they chose; others silence the storm. The
        // test of the current state keeps "off" from being started again in each frame.
        if (!leadsStorm && !StormAnimator->CurrentState().Is("off")) StormAnimator->Play("off");
        return;
    }
    const auto isIn = [this](const char* state) { return StormAnimator->CurrentState().Is(state); };
    if (IsInside()) {
        // "in" is left alone once it runs, or it would restart in each frame. A view that leaves
        // during "in" gets "out" only when the state has become "on" or "weak".
        if (isIn("off") || isIn("weak")) StormAnimator->Play("in");
    } else if (isIn("on") || isIn("weak")) {
        StormAnimator->Play("out");
    }
}
