#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
}

// Over the airship of the expeditions: whether one can be sent, how long it is still away, or that it is back. It stands
// beside an IslandBillBoard.
class Icon3DExpeditionController : public Component {
public:
    ENUM(STATE, int32_t, Ready, Exploring, Result);

    // That of the island, for whoever steers the airship.
    static Ref<Icon3DExpeditionController> Current();

    void SetReady() { Show(STATE::Ready); }
    void SetExploring() { Show(STATE::Exploring); }
    void SetResult() { Show(STATE::Result); }

    void OnEnable() override;
    void OnUpdate() override;

private:
    void Show(STATE state);

    STATE State = STATE::Ready;
    Ref<SceneObject> Icon3D_Ready, Icon3D_Exploring, Icon3D_Result, TimerObject;
    Ref<Label> TimerText;
    DESCRIBED(Icon3DExpeditionController);
};
