#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// A sign for acorns that gather on the island, or have no more room. It stands beside an IslandBillBoard.
class Icon3DAcornController : public Component {
public:
    void SetCharge() { Show(false); }
    void SetMax() { Show(true); }

private:
    void Show(bool isFull);

    Ref<SceneObject> Icon3D_Charge, Icon3D_Max;
    DESCRIBED(Icon3DAcornController);
};
