#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

// Lets the device vibrate for what happens on the board: once a frame at most, for the strongest event.
class VibrationManager : public SceneSingleton<VibrationManager> {
public:
    ENUM(VibrationKind, int32_t, None, Crush, Attack);

    void Init() {}
    // Does nothing while the player's option is off. A forced kind takes the place of a stronger one.
    void Play(VibrationKind _kind, bool _force = false);

    void OnUpdate() override;

private:
    VibrationKind mNowVibrationKind{};
    DESCRIBED(VibrationManager);
};
