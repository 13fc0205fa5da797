#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// What is there only on very wide screens, or only on others.
class IPXAdjuster : public Component {
public:
    void OnStart() override;

private:
    bool HidesOnWide = false, HidesOnOthers = false;
    DESCRIBED(IPXAdjuster);
};
