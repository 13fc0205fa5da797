#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
}

// The sign over the airship of the expeditions: one can be sent, is away for some more time, or is back. It stands
// beside an IslandBillBoard.
class Icon3DExpeditionController : public Component {
public:
    ENUM(STATE, int32_t, Ready, Exploring, Result);

    // Returns the island's sign, for the airship's controller. Null while there is none.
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
