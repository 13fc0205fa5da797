#include "island/facilities/Facility0021Controller.h"

#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(Facility0021Controller, BASE(FacilityBaseController), FIELD(mSlideWayPointList), FIELD(INPoint),
          FIELD(mSlideSetPoint), FIELD(SlideWay));

using FacilityMoves::Pose;

Routine Facility0021Controller::UniqueActionRoutine(Tourist tourist, int32_t /*index*/, float /*actionTime*/) {
    if (!INPoint || !mSlideSetPoint || SlideWay.IsEmpty()) co_return;
    const Pose below = Pose::Of(*INPoint->GetTransform()), above = Pose::Of(*mSlideSetPoint->GetTransform());
    tourist->ResetEmotion();
    List<Vector3> way = List<Vector3>::Empty();
    for (const Ref<SceneObject>& point : mSlideWayPointList) way.Add(point->GetTransform()->Position());
    way.Add(below.Position);
    co_await FacilityMoves::WalkAlong(tourist, way);
    co_await FacilityMoves::RotateMewkin(tourist, below.Rotation, 0.2f);
    co_await FacilityMoves::JumpChairInOut(tourist, "island_normal_slider_in", below, above);
    tourist->CrossFadeAnimation("island_normal_slider_play", 0.2f, 0, 0, true);
    for (const Ref<SceneObject>& next : SlideWay) {
        const Vector3 to = next->GetTransform()->Position();
        co_await TweenPosition(tourist->GetTransform(), to, Speed).SetBySpeed().SetEase(Ease::Linear);
    }
    const Pose down = Pose::Of(*tourist->GetTransform());
    Pose beside = down;
    beside.Position = down.Position + tourist->GetTransform()->Forward();
    co_await FacilityMoves::JumpChairInOut(tourist, "island_normal_slider_out", down, beside);
    tourist->ChangeEmotion(Define::Mewkin::EnumEmotion::Note, false);
}
