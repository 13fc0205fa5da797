/*
 * Ties the device's notifications to whether the player is away, and keeps the push token in the
 * preferences. Coming to the game cancels the local notifications, and leaving it schedules the
 * reminders if notifications are enabled. The token arrives by callback at some later time, so
 * readers get the one that was stored last.
 */
#include "platform/NotificationManager.h"

#include "app/Reminders.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Notifications.h"

COMPONENT(NotificationManager);

namespace {

constexpr const char *TokenKey = "NotificationToken", *HadTokenKey = "AppFlyerSendToken";

void TakeToken(const Text& token) {
    // A token that is stored already causes no write.
    if (token == NotificationManager::NotificationToken()) return;
    Preferences::SetText(TokenKey, token.View());
    Preferences::SetInt(HadTokenKey, 1);
    Preferences::Flush();
}

} // namespace

Text NotificationManager::NotificationToken() { return Preferences::GetText(TokenKey); }

void NotificationManager::scheduleNotification(int32_t id, const Text& message, const Text& title, int32_t seconds,
                                               const Text& largeIcon) {
    if (ZUNBridge::isEnableRemoteNotification())
        ZUNBridge::scheduleLocalNotification(id, message, title, seconds, largeIcon);
}

void NotificationManager::OnStart() {
    ZUNBridge::cancelAllLocalNotification();
    // Doesn't wait for the token, since the game works without push messages.
    engine::Notifications& device = engine::Notifications::Get();
    device.OnToken.Set(this, TakeToken);
    device.Start({});
}

void NotificationManager::SetAway(bool isAway) {
    // Pause, focus and quit may report the same departure. The exchange stores the new state and
    // returns the old one, so only a real change gets further.
    if (std::exchange(mIsPaused, isAway) == isAway) return;
    if (!isAway) ZUNBridge::cancelAllLocalNotification();
    else if (ZUNBridge::isEnableRemoteNotification()) ScheduleReminders();
}
