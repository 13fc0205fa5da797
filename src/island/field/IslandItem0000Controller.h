#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// Seats on the island. Whenever they show, cats sit on half of them, each time on others.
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
    List<ExecutePosData> ExecuteWaitPosList = List<ExecutePosData>::Empty(); // where one waits for them
    DESCRIBED(IslandItem0000Controller);
};
