#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

class POGOEffect;

// Copies of pieces whose end the turn waits for. Without a manager in the scene there are none.
class POGOEffectManager : public Component {
public:
    static Ref<POGOEffectManager> Instance();
    static Ref<POGOEffect> AddEffect(const Ref<POGOEffect>& effect);
    static void RemoveEffect(const Ref<POGOEffect>& effect);
    static int32_t CurrentEffetNum();

    void OnEnable() override;
    void OnDisable() override;

private:
    List<Ref<POGOEffect>> activeEffects = List<Ref<POGOEffect>>::Empty();
    DESCRIBED(POGOEffectManager);
};
