#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

class POGOEffect;

// Lists the copies of pieces that the turn waits for. The list stays empty if the scene has no manager.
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
