#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Shows more or fewer obstacles in a developer's scene that tests path finding.
class ObstacleVerification : public Component {
public:
    List<Ref<SceneObject>> GOs;
    int Index = 0; // the number of visible obstacles

    void AddObstacles() { Show(Index + 1); }
    void SubObstacles() { Show(Index - 1); }

    DESCRIBED(ObstacleVerification);

private:
    void Show(int count);
};
