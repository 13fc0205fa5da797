#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// Attaches an effect of a piece of clothing to a bone of the cat that wears it, for as long as it is worn. In the
// template of the clothes, the effect lies below an object with the name of the bone:
//     {"Name": "head", "Children": [{"Name": "Gleam", "MewkinDressBoneEffectSetter": {}, "ParticleSystem": {}}]}
class MewkinDressBoneEffectSetter : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Ref<SceneObject> baseObject; // the effect's parent in the clothes; once it is destroyed, so is the effect
    DESCRIBED(MewkinDressBoneEffectSetter);
};
