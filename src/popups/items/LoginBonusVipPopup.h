#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Shows the tickets that each month of the subscription brings. They must have been granted before.
class LoginBonusVipPopup : public PopupBase {
public:
    static Task<> Show(int32_t months); // the number of months for which the player has got tickets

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
