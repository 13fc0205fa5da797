#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// Lets an effect of a piece of clothing go with a bone of whoever wears it, for as long as it is worn. In the template
// of the clothes the effect lies below an object with the name of the bone:
//     {"Name": "head", "Children": [{"Name": "Gleam", "MewkinDressBoneEffectSetter": {}, "ParticleSystem": {}}]}
class MewkinDressBoneEffectSetter : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Ref<SceneObject> baseObject; // where it was in the clothes
    DESCRIBED(MewkinDressBoneEffectSetter);
};
