#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Shows both racers on the invitation.
class GrunbelRaceRivals : public Component {
public:
    void OnEnable() override;

private:
    Ref<SceneObject> Player1, Player2; // the cats
    Ref<Label> Player1Name, Player2Name, RaceCount;
    DESCRIBED(GrunbelRaceRivals);
};
