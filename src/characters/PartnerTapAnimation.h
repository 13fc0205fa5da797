#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

class PartnerViewer;

// Stands on the picture of a partner. A tap lets a walking partner run for a while.
class PartnerTapAnimation : public Component {
public:
    void OnAwake() override;
    void OnUpdate() override;

private:
    void OnTap();
    void Change(int32_t animIndex, float height);

    Ref<PartnerViewer> mPartnerViewer;
    float animationLoopTime = 5; // passes of the run animation, until the partner walks again
    Tween _seq;

    DESCRIBED(PartnerTapAnimation);
};
