#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// For some time the player's lives don't run out; tells how long.
class BeginInfinityHeartPopup : public PopupBase {
public:
    // Extended is a time that was running already.
    void InitPopup(bool extended);
    void OnUpdate() override;

private:
    Ref<Label> RemainTime, Title, Body;
    DESCRIBED(BeginInfinityHeartPopup);
};
