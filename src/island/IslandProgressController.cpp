#include "island/IslandProgressController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/IslandEffects.h"
#include "island/IslandFocus.h"
#include "island/IslandObjectController.h"

COMPONENT(IslandProgressController, FIELD(IconOrigin), FIELD(ProgressOrigin), FIELD(OffsetYForcusIcon),
          FIELD(IsFixedFocus), FIELD(mDefaultCameraMove), FIELD(mCameraDistanceType), FIELD(mPerformCameraZoom),
          FIELD(PerformPositionOffset), FIELD(WaitTimePerObject), FIELD(WaitTimeEndObjectControll),
          FIELD(IsNoWaitOnToOff), FIELD(IsNoAnimNoEffect), FIELD(mCreateSoundKind), FIELD(mCleanSoundKind));

namespace {

using namespace AddressableKeyEnum;

// From what the camera looks at to where it stands; for each distance.
constexpr Vector3 PerformanceOffsets[] = {{0, 23.5f, -34.545f}, {0, 20, -29.4f}, {0, 30, -44.1f}};
constexpr int32_t CreateSoundTable[] = {RC_SE_069, RC_SE_069, RC_SE_070, RC_SE_071, RC_SE_073, RC_SE_077,
                                        RC_SE_072, RC_SE_079, RC_SE_078, RC_SE_067, RC_SE_092, RC_SE_093};
constexpr int32_t CleanSoundTable[] = {RC_SE_072, RC_SE_072, RC_SE_074, RC_SE_075, RC_SE_076, RC_SE_072, RC_SE_078};
constexpr float LargeSeconds = 3; // more, for a large house

// What changes together: a thing, or all of a group.
List<Ref<Transform>> ThingsOf(const Ref<Transform>& child, int32_t& groups) {
    if (child->GetSceneObject()->Name() != Format("Group{0:D2}", groups)) return {child};
    ++groups;
    return child->Children();
}

} // namespace

Ref<Transform> IslandProgressController::Group(std::string_view name) const {
    const Ref<Transform> root = GetTransform()->Find("ObjectControl");
    return root ? root->Find(name) : nullptr;
}

Vector3 IslandProgressController::GetProgressIconPosition() const {
    return IconOrigin ? IconOrigin->Position() : GetProgressPerformPosition();
}

Vector3 IslandProgressController::GetProgressPerformPosition() const {
    return (ProgressOrigin ? ProgressOrigin : GetTransform())->Position();
}

Vector3 IslandProgressController::GetProgressPerformPositionOffset(bool isNormal) const {
    return PerformanceOffsets[isNormal ? 0 : static_cast<int32_t>(mCameraDistanceType)] + PerformPositionOffset;
}

void IslandProgressController::Init(bool isPassed) {
    for (const bool isOld : {true, false}) {
        const Ref<Transform> group = Group(isOld ? "OnToOff" : "OffToOn");
        if (!group) continue;
        const bool isOn = isOld != isPassed;
        group->GetSceneObject()->SetActive(isOn);
        int32_t groups = 0;
        for (const Ref<Transform>& child : group->Children())
            for (const Ref<Transform>& thing : ThingsOf(child, groups)) {
                thing->GetSceneObject()->SetActive(isOn);
                if (const auto body = thing->GetComponent<IslandObjectController>())
                    isOn ? body->InitOn() : body->InitOff();
            }
    }
}

Task<> IslandProgressController::PerformObjectControl() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const bool isWatched = island && IsFixedFocus && !IsNoAnimNoEffect;
    if (isWatched) co_await island->Focus->GoToProgress(*this);
    co_await ObjectControl();
    if (!isWatched) co_return;
    co_await Seconds(1);
    island->Focus->ReturnProgressPerform();
}

Task<> IslandProgressController::ObjectControl() {
    if (IsNoWaitOnToOff) StartTask(this, ObjectControlAllChildren("OnToOff", true));
    else co_await ObjectControlAllChildren("OnToOff", true);
    co_await ObjectControlAllChildren("OffToOn", false);
    co_await Seconds(WaitTimeEndObjectControll);
}

Task<> IslandProgressController::ObjectControlAllChildren(Text name, bool isOnToOff) {
    const Ref<Transform> group = Group(name);
    if (!group || group->ChildCount() == 0) co_return;
    group->GetSceneObject()->SetActive(true);
    int32_t groups = 0;
    bool isLarge = false;
    for (const Ref<Transform>& child : group->Children()) {
        if (!IsNoAnimNoEffect) co_await Seconds(WaitTimePerObject);
        PlaySound(isOnToOff);
        for (const Ref<Transform>& thing : ThingsOf(child, groups)) {
            Exchange(thing, isOnToOff);
            const auto body = thing->GetComponent<IslandObjectController>();
            isLarge = body && body->mCreateAnimKind == IslandObjectController::CreateAnimKind::BUILDING_LARGE;
        }
    }
    co_await Seconds(WaitTimePerObject + (isLarge ? LargeSeconds : 0));
    if (isOnToOff) group->GetSceneObject()->SetActive(false);
}

void IslandProgressController::Exchange(const Ref<Transform>& thing, bool isOnToOff) const {
    const auto body = thing->GetComponent<IslandObjectController>();
    if (!body || IsNoAnimNoEffect) {
        thing->GetSceneObject()->SetActive(!isOnToOff);
        if (body) isOnToOff ? body->InitOff() : body->InitOn();
    } else if (isOnToOff) {
        IslandEffects::CreateEffectTemporary(ParticleProgressDelete, thing->Position());
        body->PlayScaleAnimationDelete();
    } else {
        body->InitOff();
        body->PlayScaleAnimationCreate({body, [body] {
                                            if (body->NeedCreateEffect)
                                                IslandEffects::CreateEffectTemporary(ParticleProgressCreate,
                                                                                     body->GetTransform()->Position());
                                        }});
    }
}

void IslandProgressController::PlaySound(bool isOnToOff) const {
    using Port = SoundManager::Port;
    if (isOnToOff && mCleanSoundKind != CleanSoundKind::NONE)
        SoundManager::Instance()->Play(CleanSoundTable[static_cast<int32_t>(mCleanSoundKind)], {.Port = Port::SE3});
    else if (mCreateSoundKind != CreateSoundKind::NONE)
        SoundManager::Instance()->Play(CreateSoundTable[static_cast<int32_t>(mCreateSoundKind)],
                                       {.Port = Port::SE4, .Volume = 70});
}
