#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

class PartnerViewer;

// On the picture of a partner: a tap lets it run for a while when it walks.
class PartnerTapAnimation : public Component {
public:
    void OnAwake() override;
    void OnUpdate() override;

private:
    void OnTap();
    void Change(int32_t animIndex, float height);

    Ref<PartnerViewer> mPartnerViewer;
    float animationLoopTime = 5; // steps of its run, until it walks again
    Tween _seq;

    DESCRIBED(PartnerTapAnimation);
};
