/*
 * Lets an airship leave and return, and shows or rolls up its blueprint. UniquePerform picks the
 * action for a progress step; flights go through Fly, which turns a camera to the ship and waits
 * until the ship reports back. Whether the ship is away is read from the progress of its entry in
 * the object list, while the ship itself is the completed building, which may appear later than
 * the section.
 */
#include "island/sections/IslandSection0007Controller.h"

#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/objects/Transform.h"
#include "island/celebrations/PostAirShipController.h"

DESCRIBE(IslandSection0007Controller::UniqueObjectInfo0007, BASE(UniqueProgressObjectInfo), FIELD(ObjectType));
COMPONENT(IslandSection0007Controller, BASE(IslandSectionBaseController), FIELD(CameraArrival), FIELD(CameraDeparture),
          FIELD(UniqueSectionObjectInfoList));

static constexpr int32_t ShipBuilding = 1;

Shared<IslandSection0007Controller::UniqueObjectInfo0007> IslandSection0007Controller::GetUniqueSectionObjectInfo(
    UniqueObjectType type) const {
    // The first entry of a type counts, and a type that isn't listed gives null, which the callers
    // test.
    const auto* const found =
        UniqueSectionObjectInfoList.Find([=](const auto& one) { return one->ObjectType == type; });
    return found ? *found : nullptr;
}

Ref<PostAirShipController> IslandSection0007Controller::AirShip() const {
    const Shared<BuildingInfo> info = GetBuildingInfo(ShipBuilding);
    return info && info->CompletionObject ? info->CompletionObject->GetComponent<PostAirShipController>() : nullptr;
}

bool IslandSection0007Controller::IsAway() const {
    const Shared<UniqueObjectInfo0007> ship = GetUniqueSectionObjectInfo(UniqueObjectType::AirShip);
    return ship && ship->IsExistProgress();
}

void IslandSection0007Controller::Init() {
    IslandSectionBaseController::Init();
    if (const auto plan = GetUniqueSectionObjectInfo(UniqueObjectType::Blueprint)) StartTask(this, plan->Init());
    if (IsAway()) StartRoutine(AirShipErase());
}

Routine IslandSection0007Controller::AirShipErase() const {
    // The building may not be there yet when Init runs, so the ship is hidden as soon as it can be
    // found.
    co_await Until([this] { return static_cast<bool>(AirShip()); });
    AirShip()->GetSceneObject()->SetActive(false);
}

void IslandSection0007Controller::InitEditMode() {
    InitBotMewkinList();
    const Ref<PostAirShipController> ship = AirShip();
    if (!ship) return;
    // Edit mode may begin during any state of the ship, so its visibility is set again from the
    // progress before it is put to idle.
    ship->GetSceneObject()->SetActive(!IsAway());
    ship->SetAnimState(PostAirShipController::PostAirShipAnimState::IDLE);
    ship->Idle();
}

// The cat that flies with the airship has to know the new one.
void IslandSection0007Controller::ReloadEditSectionObject(int32_t building, bool isPreview) {
    if (building == ShipBuilding && !isPreview) InitBotMewkinList();
}

Task<> IslandSection0007Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*place*/) {
    const Shared<UniqueObjectInfo0007> plan = GetUniqueSectionObjectInfo(UniqueObjectType::Blueprint);
    // A number outside the enum matches no case, and the step ends at once.
    switch (static_cast<UniquePerformType>(param)) {
        case UniquePerformType::ShipDeparture: co_await Fly(CameraDeparture, true); break;
        case UniquePerformType::ShipArrive: co_await Fly(CameraArrival, false); break;
        case UniquePerformType::BlueprintCreate:
            if (plan) co_await plan->CreateCommonEvent(true);
            break;
        case UniquePerformType::BlueprintDestroy:
            if (plan) co_await plan->RollUp();
            break;
    }
}

Task<> IslandSection0007Controller::Fly(Ref<VirtualCamera> view, bool isDeparture) const {
    const Ref<PostAirShipController> ship = AirShip();
    if (!ship) co_return;
    // Raises the camera's priority for as long as it lives. The destructor lowers it again, even
    // if the wait for the ship ends with an exception.
    struct Watching {
        Watching(const Ref<VirtualCamera>& view, const Ref<Transform>& what) : View(view) {
            if (!View) return;
            View->LookAt = what;
            View->Priority = 100;
        }
        ~Watching() {
            if (View) View->Priority = 0;
        }
        Watching(const Watching&) = delete;
        Ref<VirtualCamera> View;
    };
    // A ship that was away has been hidden, and it has to be visible before it can arrive.
    ship->GetSceneObject()->SetActive(true);
    const Watching watching(view, ship->GetTransform()->Find("Base/body"));
    // Stays in the coroutine's frame until the flight has been answered.
    const Reply<bool> done;
    // Departure takes two callbacks and Arrival one. Each of them gives the same answer, so the
    // wait below doesn't depend on which one is called.
    if (isDeparture) ship->Departure(0, done.Tells<Ref<SceneObject>>(true), done.Tells<Ref<SceneObject>>(true));
    else ship->Arrival(0, done.Tells<Ref<SceneObject>>(true));
    co_await done.Get();
    // After a departure the ship is hidden again, and after an arrival it stays. It may also have
    // gone during the flight.
    if (ship && isDeparture) ship->GetSceneObject()->SetActive(false);
}

Task<> IslandSection0007Controller::UniqueObjectInfo0007::RollUp() {
    const Ref<SceneObject> plan = UniqueObject();
    if (!plan) co_return;
    // Takes the paper as a parameter and captures nothing: parameters are kept in the coroutine's
    // frame, whereas captures would be lost with the lambda object.
    const auto change = [](Ref<Animator> paper) -> Task<> {
        if (!paper) co_return;
        paper->Play("Postoffice_01_blueprint_off");
        // Gives the animator a frame to enter the new state, or HasEnded could still speak of the
        // previous one.
        co_await Frame();
        co_await Until([=] { return !paper || paper->HasEnded(); });
    };
    const Ref<Animator> paper = plan->GetComponent<Animator>(Search::Below);
    co_await Show(IsUseCameraInDelete, IslandProgressController::SoundOf(SoundOfGoing)).Play([=] {
        return change(paper);
    });
    // Hidden only after the animation, and tested again because the object may have gone in the
    // meantime.
    if (plan) plan->SetActive(false);
}
