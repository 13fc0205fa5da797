#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// The item that gives moves: it appears, and flies to their counter.
class EfcAddMoveItemController : public Component {
public:
    bool IsNextPerformance = false; // whoever waits for it may go on

    void Init(Vector3 posMoveNum, const Callback<>& next = {}); // in the world

private:
    void GoOn();
    void End();

    Callback<> m_Next;
    DESCRIBED(EfcAddMoveItemController);
};
