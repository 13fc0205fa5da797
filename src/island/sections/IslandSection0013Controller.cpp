/*
 * Sets the lanterns by the island's progress, once in Init and again whenever the section is
 * enabled after that. The step that lights them plays their animation instead, and the drum is
 * sounded between timelines.
 */
#include "island/sections/IslandSection0013Controller.h"

#include "engine/anim/Animator.h"
#include "island/facilities/Facility0013Controller.h"

COMPONENT(IslandSection0013Controller, BASE(IslandSectionBaseController), FIELD(UniqueProgressList));
DESCRIBE(IslandSection0013Controller::UniqueProgressInfo0013, BASE(UniqueProgressObjectInfo), FIELD(ObjectType));

void IslandSection0013Controller::OnEnable() {
    IslandSectionBaseController::OnEnable();
    // Being enabled before Init has run must not touch the lanterns, so isInit holds this back,
    // and Init lights them itself.
    if (isInit) LightUp();
}

void IslandSection0013Controller::Init() {
    IslandSectionBaseController::Init();
    LightUp();
    isInit = true;
}

void IslandSection0013Controller::LightUp() {
    for (const Shared<UniqueProgressInfo0013>& info : UniqueProgressList) {
        const Ref<SceneObject> lantern =
            info->ObjectType == UniqueProgressType::Tyotin ? info->UniqueObject() : nullptr;
        // Lanterns without an object or an animator are skipped.
        if (const Ref<Animator> light = lantern ? lantern->GetComponent<Animator>(Search::Below) : nullptr)
            light->Play(info->IsExistProgress() ? "on" : "off");
    }
}

// The drum is heard as soon as the first visitors come.
void IslandSection0013Controller::BetweenTimelineEvent() {
    if (const auto drum = FacilityController.As<Facility0013Controller>()) drum->PlayTaikoSE();
}

Task<> IslandSection0013Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*ipc*/) {
    List<Task<>> all = List<Task<>>::Empty();
    if (param == static_cast<int32_t>(UniquePerformType::Tyotin_LightOn))
        for (const Shared<UniqueProgressInfo0013>& info : UniqueProgressList)
            if (info->ObjectType == UniqueProgressType::Tyotin) all.Add(info->AnimationOnEvent());
    // All lanterns light up together, and the step ends with the last one. Other numbers leave the
    // list empty.
    co_await All(this, all);
}
