#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class LoginBonusDay;

// The calendar of the daily log-in bonus. What it gives is the player's already.
//     co_await LoginBonusDailyPopup::Show(false);
class LoginBonusDailyPopup : public PopupBase {
public:
    // To look at it, or to receive what today brings.
    static Task<> Show(bool isConfirmation);

    void ScaleFit() override {} // its frame does

private:
    void InitPopup(bool isConfirmation);
    bool IsGetTodayBouns() const;
    void OnClick_Receive();
    Routine StampToday();

    List<Ref<LoginBonusDay>> Days;
    Ref<Label> ButtonText;
    Ref<SceneObject> MessageInfinityItem, Later; // for who still gets those for beginners
    bool m_IsReceiving = false, m_IsConfirmation = false;
    DESCRIBED(LoginBonusDailyPopup);
};
