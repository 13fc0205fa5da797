#include "island/residents/MewkinResidentController.h"

#include "engine/objects/Transform.h"

COMPONENT(MewkinResidentController, BASE(MewkinBaseController));

void MewkinResidentController::Init(const Shared<Data::User::Island::PurrletData>& fd, const Ref<Transform>& pos,
                                    Vector3 angles, const Callback<>& endAct, int32_t areaGroup,
                                    const Ref<Transform>& nextUi) {
    Init(fd, areaGroup);
    BasePositionTarget = nextUi ? nextUi->GetSceneObject() : nullptr;
    if (pos) GetTransform()->SetPosition(pos->Position());
    GetTransform()->SetEulerAngles(angles);
    if (MewkinInfo) PlayAnimation(MewkinInfo->waitanimation, 0, 0);
    endAct();
}
