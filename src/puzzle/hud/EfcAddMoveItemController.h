#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// Shows the item for additional moves, which flies to the counter of the moves.
class EfcAddMoveItemController : public Component {
public:
    bool IsNextPerformance = false; // the actions that wait for the item may continue

    void Init(Vector3 posMoveNum, const Callback<>& next = {}); // posMoveNum is the counter's position in world space

private:
    void GoOn();
    void End();

    Callback<> m_Next;
    DESCRIBED(EfcAddMoveItemController);
};
