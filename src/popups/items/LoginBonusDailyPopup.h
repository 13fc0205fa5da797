#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class LoginBonusDay;

// The calendar of the daily log-in bonus. The gifts must have been granted before.
//     co_await LoginBonusDailyPopup::Show(false);
class LoginBonusDailyPopup : public PopupBase {
public:
    // Only shows the calendar if isConfirmation is true. Otherwise it also presents today's gift.
    static Task<> Show(bool isConfirmation);

    void ScaleFit() override {} // its StageFrame scales it

private:
    void InitPopup(bool isConfirmation);
    bool IsGetTodayBouns() const;
    void OnClick_Receive();
    Routine StampToday();

    List<Ref<LoginBonusDay>> Days;
    Ref<Label> ButtonText;
    Ref<SceneObject> MessageInfinityItem, Later; // Later says that the daily bonus begins after the beginners' one
    bool m_IsReceiving = false, m_IsConfirmation = false;
    DESCRIBED(LoginBonusDailyPopup);
};
