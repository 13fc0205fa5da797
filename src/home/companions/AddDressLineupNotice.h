#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Beside the portrait of the player's cat: there are clothes that the player can have now and could not before. It
// tells of them once, when nothing else is going on.
class AddDressLineupNotice : public Component {
public:
    void Play(const Text& wordingKey);

    void OnUpdate() override;

private:
    Ref<SceneObject> Balloon;
    Ref<Label> Text;
    DESCRIBED(AddDressLineupNotice);
};
