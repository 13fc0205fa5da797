/*
 * Shows the reminder switches, which can be used only while notifications are allowed. Update
 * reads that permission and the stored settings; it runs when the popup is enabled and again after
 * AskDevice has opened the device's settings. Each switch saves its change at once, and Close logs
 * the final state and saves once more.
 */
#include "popups/player/OptionSettingsPushNotificationPopup.h"

#include "analytics/MenuLogs.h"
#include "core/device/ZUNBridge.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Toggle.h"
#include "save/UserData.h"
#include "save/player/Option.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingsPushNotificationPopup, BASE(PopupBase), FIELD(Body), FIELD(BodyWhileOpen), FIELD(Main),
          FIELD(Heart), FIELD(MewkinPresent), FIELD(Other), OPERATION(OnClick_Main));

namespace {

using Id = Data::User::Option::Id;

Data::User::Option& TheOption() { return *Data::UserData::Instance()->mOption; }

} // namespace

Task<> OptionSettingsPushNotificationPopup::Show() {
    co_await PopupManager::Instance()->ShowAndWait<OptionSettingsPushNotificationPopup>(
        PopupManager::CloseType::Hide, [](const Ref<OptionSettingsPushNotificationPopup>&) {});
}

void OptionSettingsPushNotificationPopup::OnEnable() {
    PopupBase::OnEnable();
    const bool comesLater = Desktop::Get().CanNotifyLater();
    Body->SetActive(comesLater);
    BodyWhileOpen->SetActive(!comesLater);
    Update();
}

void OptionSettingsPushNotificationPopup::Update() {
    const bool isAllowed = TheOption().UseNotifcation();
    Main->SetActive(!isAllowed);
    for (const auto& [toggle, setting] : {std::pair(Heart, Id::Notification_LocalHeart),
                                          {MewkinPresent, Id::Notification_LocalMewkinPresent},
                                          {Other, Id::Notification_LocalOther}}) {
        // A blocked switch still shows its stored value, so the player's choice is kept until
        // notifications are allowed again.
        toggle->SetInteractable(isAllowed);
        toggle->SetCheckedQuietly(TheOption().GetSettingFlag(setting));
        // Copies the setting, because the list that the loop runs over is gone by the time the
        // player uses the switch.
        toggle->OnChanged.Set(this, [setting](bool isOn) {
            TheOption().SetSettingFlag(setting, isOn);
            Data::UserData::Instance()->SaveOptions(); // the player may close the game's window next
        });
    }
}

Routine OptionSettingsPushNotificationPopup::AskDevice() {
    ZUNBridge::ZUNBridge_OpenApplicationNotificationSettings();
    // The routine doesn't learn when the player is done with the device's settings, so it looks
    // once, a second later. A change made after that shows at the next Update.
    co_await Seconds(1);
    Update();
}

void OptionSettingsPushNotificationPopup::Close(bool muteSe) {
    Data::User::Option& option = TheOption();
    // Logs the state at closing, whether or not the player has changed anything.
    ActionLog::Send_notice_close({.notice = option.UseNotifcation(),
                                  .heart = option.Notification_LocalHeart(),
                                  .mewkin = option.Notification_LocalMewkinPresent(),
                                  .other = option.Notification_LocalOther()});
    Data::UserData::Instance()->SaveOptions();
    PopupBase::Close(muteSe);
}
