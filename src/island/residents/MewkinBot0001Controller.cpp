/*
 * Gives a bot one left-hand item and shows it only while the bot waits at a place, hiding it again
 * for the walks.
 */
#include "island/residents/MewkinBot0001Controller.h"

#include "island/companions/MewkinBaseController.h"

COMPONENT(MewkinBot0001Controller, BASE(MewkinBotBaseController), FIELD(LeftHandItemId));

void MewkinBot0001Controller::Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent) {
    // Uses the parameter, because BotMewkin is set only in the base Setup(), which also starts the
    // round.
    if (mewkin) mewkin->SetLeftHand(LeftHandItemId);
    MewkinBotBaseController::Setup(mewkin, agent);
}

void MewkinBot0001Controller::ShowTool(bool isShown) const {
    const Ref<SceneObject> tool = BotMewkin ? BotMewkin->LeftHand.BaseObject : nullptr;
    if (tool) tool->SetActive(isShown);
}

Routine MewkinBot0001Controller::ActionRoutine(Target point) {
    constexpr float Speed = 2;
    ShowTool(false);
    co_await MoveTargetRoutine(point, Speed);
    // If the draw fails, the tool stays hidden and the visit ends without a wait.
    if (!point->DrawAction()) co_return;
    ShowTool(true);
    co_await WaitAt(point);
    ShowTool(false);
}
