#pragma once

#include "engine/async/Task.h"
#include "server/records/LoginBonusRecords.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class PeriodLimitedLoginBonusHorizontalViewController;

// A seasonal log-in bonus: a string of lanterns, one for each day on which the player logs in. The gifts must have been
// granted before.
class LoginBonusPeriodLimitedPopup : public PopupBase {
public:
    static Task<> Show(tavro_App_API::LoginBonusPeriodLimitedMaster periodLimited);

    void ScaleFit() override {} // its StageFrame scales it
    void OnUpdate() override;

private:
    void InitPopup(const tavro_App_API::LoginBonusPeriodLimitedMaster& bonus, const Shared<Sprite>& background);
    void OnClick_Receive();
    Routine CheckAnimation();

    Ref<PeriodLimitedLoginBonusHorizontalViewController> Days;
    Ref<Image> BackGroundImage;
    Ref<Label> TitleText, DaysLeftText, MessageInfinityItem;
    Ref<SceneObject> BlockDate, Receive;
    Shared<Sprite> m_UsualBackground;
    int64_t m_InvalidAt = 0;
    int32_t m_CurrentDayIndex = -1; // -1 if there is no gift today
    bool m_IsReceiving = false;
    DESCRIBED(LoginBonusPeriodLimitedPopup);
};
