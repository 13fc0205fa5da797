#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// The tickets that the subscription brings with each month. The player has them already.
class LoginBonusVipPopup : public PopupBase {
public:
    static Task<> Show(int32_t months); // of which the player has had the tickets

private:
    struct Month {
        Ref<Label> Tickets;
        Ref<SceneObject> Frame, CheckMark;
        DESCRIBED(Month);
    };
    void InitPopup(int32_t months);

    List<Month> Months;
    DESCRIBED(LoginBonusVipPopup);
};
