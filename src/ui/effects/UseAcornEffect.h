#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class TextRenderer;
}

// An acorn that spins up from where the island has been worked on, with the number of those spent. It goes by itself.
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
