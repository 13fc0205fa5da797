#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Tells the player once, beside the portrait of their cat, that there are new clothes that they can get. It waits until
// the home rests.
class AddDressLineupNotice : public Component {
public:
    void Play(const Text& wordingKey);

    void OnUpdate() override;

private:
    Ref<SceneObject> Balloon;
    Ref<Label> Text;
    DESCRIBED(AddDressLineupNotice);
};
