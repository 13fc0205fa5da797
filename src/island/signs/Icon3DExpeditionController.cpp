/*
 * Shows the icon of the state that was set last, and counts down to the return while the
 * expedition is away. The setters and OnEnable go through Show, which switches the objects, while
 * OnUpdate only rewrites the timer's text.
 */
#include "island/signs/Icon3DExpeditionController.h"

#include "core/DateTimeUtil.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"

COMPONENT(Icon3DExpeditionController, FIELD(State), FIELD(Icon3D_Ready), FIELD(Icon3D_Exploring), FIELD(Icon3D_Result),
          FIELD(TimerObject), FIELD(TimerText));

static Static<Ref<Icon3DExpeditionController>> s_Current;

Ref<Icon3DExpeditionController> Icon3DExpeditionController::Current() { return s_Current; }

void Icon3DExpeditionController::OnEnable() {
    // The sign that was enabled last is the one that Current returns.
    s_Current = Ref<Icon3DExpeditionController>(this);
    Show(State);
}

void Icon3DExpeditionController::Show(STATE state) {
    State = state;
    Icon3D_Ready->SetActive(state == STATE::Ready);
    Icon3D_Exploring->SetActive(state == STATE::Exploring);
    Icon3D_Result->SetActive(state == STATE::Result);
    TimerObject->SetActive(state == STATE::Exploring);
}

void Icon3DExpeditionController::OnUpdate() {
    const Data::User::Mewkin& save = *Data::UserData::Instance()->mMewkin;
    if (State != STATE::Exploring || !save.IsDeparture || !DateTimeUtil::IsTimeKnown()) return;
    // Once the return time has passed, the text stays at 00:00:00, since only a setter call moves
    // the sign on to another state.
    const TimeSpan left =
        std::max(DateTime::FromBinary(save.ExpeditionReturningTime) - DateTimeUtil::Now(), TimeSpan(0));
    TimerText->SetText(Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds()));
}
