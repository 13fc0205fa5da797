#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class TextRenderer;
}

// An acorn that spins up from where something was built on the island, with the number of acorns spent. It disappears
// by itself.
class UseAcornEffect : public Component {
public:
    void setUseCount(int32_t useCount);
    bool isFinished() const { return isFinish; }

    void OnStart() override;

private:
    void Burst();

    Ref<TextRenderer> UseCountText;
    Ref<SceneObject> mAcornModel, mParticle;
    bool isFinish = false;
    DESCRIBED(UseAcornEffect);
};
