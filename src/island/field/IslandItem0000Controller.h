#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// Seats on the island. Each time that they appear, cats sit on half of them, chosen at random.
class IslandItem0000Controller : public Component {
public:
    int32_t Capacity = 0; // how many places are free

    void OnEnable() override { Init(); }
    void Init();

private:
    struct ExecutePosData {
        Ref<SceneObject> Position, DummyAgent;
        DESCRIBED(ExecutePosData);
    };
    List<ExecutePosData> ExecutePosList = List<ExecutePosData>::Empty();     // the seats
    List<ExecutePosData> ExecuteWaitPosList = List<ExecutePosData>::Empty(); // where cats wait for a seat
    DESCRIBED(IslandItem0000Controller);
};
