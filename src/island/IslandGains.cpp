/*
 * Sends an effect from a place on the island to a counter in the header, which holds the new items
 * back meanwhile. Fly checks whether there is anything to show and starts FlyTo as a task. That
 * task keeps an OnItsWay, which raises a remain count in UserDataManager and lowers it again when
 * the task ends.
 */
#include "island/IslandGains.h"

#include "core/define/Item.h"
#include "core/hooks/IslandHooks.h"
#include "engine/async/Reply.h"
#include "engine/draw/Camera.h"
#include "engine/tween/TransformTweens.h"
#include "island/IslandManager.h"
#include "island/celebrations/AcornEffect.h"
#include "island/field/IslandFieldController.h"
#include "social/UserDataManager.h"

namespace {

using Define::Item::Id;

// Returns null for items without a counter.
int32_t UserDataManager::*RemainOf(int32_t itemId) {
    switch (static_cast<Id>(itemId)) {
        case Id::FreeJewel:
        case Id::PaidJewel: return &UserDataManager::mGainJewelRemain;
        case Id::Acorn: return &UserDataManager::mGainAcornRemain;
        default: return nullptr;
    }
}

// Returns the position of this point of the screen relative to the camera, in front of everything else on the island.
Vector3 Before(const Camera& camera, Vector2 point) {
    constexpr float Far = 10;
    return camera.GetTransform()->ToLocal(camera.ScreenToWorld({point.x, point.y, Far}));
}

Task<> FlyTo(Ref<IslandManager> island, int32_t itemId, int32_t num, Vector3 from) {
    constexpr float FlightSeconds = 1;
    // Lives as long as the coroutine, so each early return below also releases the items.
    const IslandGains::OnItsWay held(itemId, num);
    const Ref<Camera> camera = island->Camera;
    const Ref<IslandFieldController> field = IslandFieldController::Of(*island);
    const Nullable<Vector2> counter = IslandHooks::CounterOf(itemId);
    if (!camera || !field || !counter.HasValue()) co_return;
    const Reply<Ref<IslandPoolObject>> made;
    field->CreateIslandPoolObject("AcornEffect", camera->GetSceneObject(), {}, made);
    const Ref<IslandPoolObject> object = co_await made.Get();
    const Ref<AcornEffect> effect = object ? object->GetComponent<AcornEffect>() : nullptr;
    if (!effect) co_return; // the counter goes up anyway
    effect->CreateEffect(itemId, Before(*camera, Vector2(camera->WorldToScreen(from))));
    // Both ends are relative to the camera, so the flight stays right on the screen if the camera
    // moves meanwhile.
    co_await TweenLocalPosition(effect->GetTransform(), Before(*camera, counter.Value()), FlightSeconds)
        .SetEase(Ease::InOutQuad);
    // The effect may have gone during the flight.
    if (!effect) co_return;
    effect->SetTrail(false);
    object->DestroyObject();
}

} // namespace

IslandGains::OnItsWay::OnItsWay(int32_t itemId, int32_t num)
    : m_Gains(UserDataManager::Instance()), m_Remain(RemainOf(itemId)), m_Num(num) {
    if (m_Remain) m_Gains.Get()->*m_Remain += m_Num;
}

IslandGains::OnItsWay::~OnItsWay() {
    if (!m_Remain || !m_Gains) return;
    int32_t& remain = m_Gains.Get()->*m_Remain;
    // Subtracts its own share, since others may be on their way: with 5 and 3 the count is 8, then
    // 3 after the first has arrived. It stops at 0 in case the count was lowered elsewhere.
    remain = std::max(remain - m_Num, 0);
}

void IslandGains::Fly(int32_t itemId, int32_t num, const Ref<SceneObject>& from) {
    if (num < 1 || !IslandManager::HasInstance() || !RemainOf(itemId)) return;
    // The position is read now, so the source may vanish during the flight.
    StartTask(IslandManager::Instance(),
              FlyTo(IslandManager::Instance(), itemId, num, from->GetTransform()->Position()));
}
