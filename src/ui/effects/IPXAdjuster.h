#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Hides its object on very wide screens, or on all others.
class IPXAdjuster : public Component {
public:
    void OnStart() override;

private:
    bool HidesOnWide = false, HidesOnOthers = false;
    DESCRIBED(IPXAdjuster);
};
