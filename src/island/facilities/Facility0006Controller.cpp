#include "island/facilities/Facility0006Controller.h"

#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/companions/MewkinTouristController.h"
#include "island/companions/hand_0006Controller.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(Facility0006Controller, BASE(FacilityBaseController), FIELD(SitChairInAnimName), FIELD(SitChairIdleAnimName),
          FIELD(SitChairOutAnimName), FIELD(SatisfactionAnimName), FIELD(CookGoodMeatAnimName),
          FIELD(NotCookGoodMeatAnimName));

using FacilityMoves::Pose, FacilityMoves::Play;
static constexpr float SecondsPerBite = 1.6f;

using Emotion = FacilityTargetPos::EnumEmotion;

Routine Facility0006Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Shared<ExecutePosData> place = ExecutePosList[index];
    if (!place->ExecutePosition) co_return;
    const Pose seat = Pose::Of(*place->ExecutePosition->GetTransform());
    Pose before = Pose::Of(*tourist->GetTransform());
    tourist->ResetEmotion();
    co_await FacilityMoves::JumpChairInOut(tourist, SitChairInAnimName, before, seat);

    const bool isGood = Random::Value() <= GoodMeatRate;
    tourist->SetRightHand(Skewer);
    co_await Play(tourist, isGood ? CookGoodMeatAnimName : NotCookGoodMeatAnimName);
    tourist->ChangeEmotion(isGood ? Emotion::Heart : Emotion::Sweat, false);
    tourist->PlayAnimation(SitChairIdleAnimName);
    for (void (hand_0006Controller::*bite)() :
         {&hand_0006Controller::ChangeMeat01, &hand_0006Controller::ChangeMeat02, &hand_0006Controller::ChangeMeat03}) {
        co_await Seconds(SecondsPerBite);
        const Ref<SceneObject> item = tourist->RightHand.BaseObject;
        if (const auto skewer = item ? item->GetComponent<hand_0006Controller>(Search::Below) : nullptr)
            (skewer.Get()->*bite)();
    }
    co_await Seconds(SecondsPerBite);
    tourist->SetRightHand(-1);

    before.Rotation = seat.Rotation;
    co_await FacilityMoves::JumpChairInOut(tourist, SitChairOutAnimName, seat, before);
    if (const Ref<IslandCameraController> eye = IslandManager::Instance()->CameraController)
        co_await FacilityMoves::LookAtMewkin(tourist, eye->GetTransform()->Position(), 0.15f);
    co_await Play(tourist, SatisfactionAnimName);
    tourist->ChangeEmotion(Emotion::Stuffed, false);
    if (EntranceObject) co_await FacilityMoves::WalkAlong(tourist, {EntranceObject->GetTransform()->Position()});
}
