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

// Holds items back from their counter for as long as it exists.
class OnItsWay {
public:
    OnItsWay(Id item, int32_t num) : m_IsJewel(item != Id::Acorn), m_Num(num) { Remain() += num; }
    ~OnItsWay() {
        if (m_Gains) Remain() = std::max(Remain() - m_Num, 0);
    }
    OnItsWay(const OnItsWay&) = delete;

private:
    int32_t& Remain() const { return m_IsJewel ? m_Gains->mGainJewelRemain : m_Gains->mGainAcornRemain; }

    const Ref<UserDataManager> m_Gains = UserDataManager::Instance();
    const bool m_IsJewel;
    const int32_t m_Num;
};

// Returns the position of this point of the screen relative to the camera, in front of everything else on the island.
Vector3 Before(const Camera& camera, Vector2 point) {
    constexpr float Far = 10;
    return camera.GetTransform()->ToLocal(camera.ScreenToWorld({point.x, point.y, Far}));
}

Task<> FlyTo(Ref<IslandManager> island, int32_t itemId, int32_t num, Vector3 from) {
    constexpr float FlightSeconds = 1;
    const OnItsWay held(static_cast<Id>(itemId), num);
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
    co_await TweenLocalPosition(effect->GetTransform(), Before(*camera, counter.Value()), FlightSeconds)
        .SetEase(Ease::InOutQuad);
    if (!effect) co_return;
    effect->SetTrail(false);
    object->DestroyObject();
}

} // namespace

void IslandGains::Fly(int32_t itemId, int32_t num, const Ref<SceneObject>& from) {
    const auto item = static_cast<Id>(itemId);
    if (num < 1 || !IslandManager::HasInstance() ||
        (item != Id::FreeJewel && item != Id::PaidJewel && item != Id::Acorn))
        return;
    StartTask(IslandManager::Instance(),
              FlyTo(IslandManager::Instance(), itemId, num, from->GetTransform()->Position()));
}
