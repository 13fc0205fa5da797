#pragma once

#include "island/residents/MewkinBotBaseController.h"

namespace engine {
class Template;
}

// A bot that jumps into the water on its round.
class MewkinSwimmerController : public MewkinBotBaseController {
public:
    void Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent) override;

protected:
    // Jumps to this place within a moment, with a splash if it lands in the water.
    Routine Jump(Vector3 to, bool isIntoWater);
    void Do(const Text& state, float speed, float fade = 0.1f) const;

    Ref<Transform> DivePoint; // in the water

private:
    void Splash() const;
    Shared<Template> EffectWaterSplash;
    DESCRIBED(MewkinSwimmerController);
};
