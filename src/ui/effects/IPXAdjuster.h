#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Hides its object on screens more than twice as wide as high, or on all others, as its fields say.
class IPXAdjuster : public Component {
public:
    void OnStart() override;

private:
    bool HidesOnWide = false, HidesOnOthers = false;
    DESCRIBED(IPXAdjuster);
};
