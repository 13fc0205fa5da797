#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player that they can play without spending hearts for some time, and how long.
class BeginInfinityHeartPopup : public PopupBase {
public:
    // If "extended" is true, the time was running already and has been extended.
    void InitPopup(bool extended);
    void OnUpdate() override;

private:
    Ref<Label> RemainTime, Title, Body;
    DESCRIBED(BeginInfinityHeartPopup);
};
