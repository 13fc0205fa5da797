/*
 * Decides how a resident bot begins. WaitLoop only plays the wait animation; Spectial runs
 * FacePlayer, which keeps the bot turned to the camera while its id is on the waiting list in the
 * save data, and then hands over to the base class.
 */
#include "island/residents/ResidentMewkinBotBaseController.h"

#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/companions/MewkinBaseController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"

COMPONENT(ResidentMewkinBotBaseController, BASE(MewkinBotBaseController), FIELD(ActType));

void ResidentMewkinBotBaseController::Begin() {
    if (ActType == ActionType::Spectial) StartRoutine(FacePlayer());
    else BotMewkin->PlayWaitAnimation(0);
}

Routine ResidentMewkinBotBaseController::FacePlayer() {
    const auto isNew = [this] {
        const List<int32_t>& waiting = Data::UserData::Instance()->mMewkin->GetEventMewkinIdList;
        return BotMewkin && BotMewkin->MewkinInfo && waiting.Contains(BotMewkin->MewkinInfo->mewkinid);
    };
    if (isNew()) BotMewkin->PlayAnimation("idle01");
    // The wait stands in the loop's step, so that the continue below also lets a frame pass.
    for (; isNew(); co_await Seconds(0)) {
        const Ref<IslandCameraController> eye =
            IslandManager::IsExist() ? IslandManager::Instance()->CameraController : nullptr;
        if (!eye) continue;
        const Vector3 way = eye->GetTransform()->Position() - BotMewkin->GetTransform()->Position();
        // Without the height, the bot turns but never tilts.
        BotMewkin->GetTransform()->SetRotation(Quaternion::LookRotation({way.x, 0, way.z}));
    }
    // Names the base class, because the override would start FacePlayer again.
    if (BotMewkin) MewkinBotBaseController::Begin();
}
