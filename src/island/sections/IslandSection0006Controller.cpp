/*
 * Sets up the grill according to the progress of its section. Enabling, Init and facility updates
 * all come to InitMeat, which starts the building's animation if the section is complete and
 * otherwise puts the small spits into their idle animation. A building changed in edit mode goes
 * straight to the animation.
 */
#include "island/sections/IslandSection0006Controller.h"

#include "engine/anim/Animator.h"
#include "engine/async/Routine.h"
#include "island/IslandSectionManager.h"

DESCRIBE(IslandSection0006Controller::UniqueObjectInfo0006, BASE(UniqueSectionObjectInfo), FIELD(ObjectType));
COMPONENT(IslandSection0006Controller, BASE(IslandSectionBaseController), FIELD(UniqueSectionObjectInfoList),
          FIELD(SmallMeatIdleAnimationName));

void IslandSection0006Controller::OnEnable() {
    IslandSectionBaseController::OnEnable();
    // InitMeat uses the manager's instance, so it must not run before there is one.
    if (IslandManager::IsExist() && StartProgressNo >= 0) InitMeat();
}

void IslandSection0006Controller::Init() {
    IslandSectionBaseController::Init();
    InitMeat();
}

void IslandSection0006Controller::UpdateFacilityEventController() {
    InitMeat();
    IslandSectionBaseController::UpdateFacilityEventController();
}

void IslandSection0006Controller::ReloadEditSectionObject(int32_t /*building*/, bool /*isPreview*/) {
    StartRoutine(InitMainObjectRoutine());
}

Ref<Animator> IslandSection0006Controller::GetMeat(int32_t seat) const {
    // Any seat number may be asked for; one outside the list gives null.
    if (seat < 0 || seat >= UniqueSectionObjectInfoList.Count()) return nullptr;
    const Ref<SceneObject> meat = UniqueSectionObjectInfoList[seat]->UniqueObject();
    return meat ? meat->GetComponent<Animator>(Search::Below, true) : nullptr;
}

// Prepares the spits. Nobody turns them before the section is complete.
void IslandSection0006Controller::InitMeat() {
    if (IslandManager::Instance()->Sections->IsSectionClear(SectionId)) {
        StartRoutine(InitMainObjectRoutine());
        return;
    }
    // Entries of other types, such as BigMeat, are left as they are.
    for (int32_t i = 0; i < UniqueSectionObjectInfoList.Count(); ++i)
        if (UniqueSectionObjectInfoList[i]->ObjectType == UniqueObjectType::SmallMeat)
            if (const Ref<Animator> meat = GetMeat(i)) meat->Play(SmallMeatIdleAnimationName, 0, 0);
}

// Starts the animation of a building that has one.
Routine IslandSection0006Controller::InitMainObjectRoutine() const {
    const Shared<BuildingInfo> info = GetBuildingInfo(0);
    if (!info) co_return;
    // Gives the building one frame to appear. If it is still missing then, the routine ends
    // without an animation, and a later call has to try again.
    if (!info->CompletionObject) co_await Seconds(0);
    const Ref<Animator> building =
        info->CompletionObject ? info->CompletionObject->GetComponent<Animator>() : Ref<Animator>();
    // Several paths lead here, and an animation that is already running must not jump back to its
    // start.
    if (building && !building->CurrentState().Is("New State")) building->Play("New State", 0);
}
