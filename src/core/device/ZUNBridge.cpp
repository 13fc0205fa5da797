/*
 * Passes the game's requests on to the engine's platform services, mostly with one call each. Some
 * functions ask no service and give a fixed answer, such as the empty push token or the tracking
 * status. Almost nothing is remembered between calls; only getSystemUsedMemory keeps a timer and
 * its last measurement. Results that need the player's answer come through callbacks, which are
 * moved into the service.
 */
#include "core/device/ZUNBridge.h"

#include "core/define/Common.h"
#include "engine/files/Folders.h"
#include "engine/frame/Time.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Device.h"
#include "engine/platform/Extras.h"
#include "engine/platform/Notifications.h"
#include "engine/platform/Permissions.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Sharing.h"

namespace ZUNBridge {

void setup(Callback<> finished) {
    // The lambda copies finished, since the parameter is gone once setup has returned.
    PostToMain([=] { finished(); });
}

Text getDataPath() { return Folders::Data(); }
Text getTempPath() { return Folders::Temporary(); }

Text getInstallationUUID() { return Device::Get().InstallationId(); }
void deleteInstallationUUID() { Device::Get().DeleteInstallationId(); }
Text getLanguageCode() { return Device::Get().Language; }
Text getLanguageCodeAdditionalInfo() { return Device::Get().Script; }
Text getCountryCode() { return Device::Get().Country; }
Text getDeviceModel() { return Device::Get().Model; }
Text getIMEI() { return ""; }
Text getOSName() { return Device::Get().SystemName; }
Text getOSVersion() { return Device::Get().SystemVersion; }
Text getVendorID() { return "android"; }
Text getBundleName() { return "tavro"; }
// 1920 x 1080 gives 1920 * 65536 + 1080 = 125830200. The width is widened to 64 bits before the
// shift, so it can't overflow 32 bits. The height must stay below 65536, or it would run into the
// width's bits.
int64_t ScreenSize() { return int64_t{Screen::Get().Width} << 16 | Screen::Get().Height; }

float getUsedMemory() { return static_cast<float>(Device::Get().UsedMemory()); }

// Meant to be called once per frame, because each call adds that frame's duration to the timer.
// Between measurements it returns the stored value, which all callers share.
float getSystemUsedMemory() {
    static Static<float> s_Timer, s_Memory;
    s_Timer += Time::RealDelta();
    if (s_Timer >= 1) {
        // Restarting from 0 drops the excess: after a long frame that brings the timer to 3.2,
        // there is one measurement, not three.
        s_Timer = 0;
        s_Memory = static_cast<float>(Device::Get().SystemUsedMemory());
    }
    return s_Memory;
}

void NativeGC() {} // there is no garbage collection

bool IsInternetReachable() { return GetInternetReachability() != 0; }
int32_t GetInternetReachability() {
    // Reachability is asked for the game's API server, not for the network in general.
    // IsInternetReachable relies on 0 meaning no connection.
    return static_cast<int32_t>(Device::Get().Reachability(Define::Common::API_SERVER_HOST()));
}

void vibrate(int64_t time) { Vibration::Get().Vibrate(time); }

bool checkInstalledPackage(const Text&) { return false; }
bool invokeStore(const Text&) {
    Desktop::Get().Browse(Define::Common::STORE_URL());
    // True says only that the request was passed on, not that the page was opened.
    return true;
}
void requestStoreReview() {}
void OpenApplicationDetailsSettings() { Permissions::Get().OpenSettings(); }
void ZUNBridge_OpenApplicationNotificationSettings() { Permissions::Get().OpenNotificationSettings(); }
// Only the message and the picture reach the sharing service; both titles and the provider name
// are dropped.
bool invokeAndroidShareMessage(const Text&, const Text&, const Text& message, const Text& imageUrl, const Text&) {
    Sharing::Get().Share(message, imageUrl);
    return true;
}

bool checkPermission_WRITE_EXTERNAL_STORAGE() { return Permissions::Get().MayStorePictures(); }
bool checkPermission_NOTIFICATION() { return Permissions::Get().MayNotify(); }
void requestPermission_NOTIFICATION(Callback<bool> answered) { Permissions::Get().AskToNotify(std::move(answered)); }

Text getRemoteNotificationToken() { return ""; }
// Asks the same permission as checkPermission_NOTIFICATION, so the two agree.
bool isEnableRemoteNotification() { return Permissions::Get().MayNotify(); }
void enableRemoteNotification(Ref<Component>, bool, Callback<>) {}
void scheduleLocalNotification(int32_t nid, const Text& message, const Text& title, int32_t afterSeconds,
                               const Text& largeIcon) {
    // Designated initializers must follow the order in which the fields are declared. The id is
    // what cancelLocalNotification later needs to withdraw this message.
    Notifications::Get().Schedule(
        {.Id = nid, .Title = title, .Message = message, .Seconds = afterSeconds, .Icon = largeIcon});
}
void cancelLocalNotification(int32_t nid) { Notifications::Get().Cancel(nid); }
void cancelAllLocalNotification() { Notifications::Get().CancelAll(); }

bool getAdvertisingInfoAsync(Callback<Text, bool> answered) {
    // Tested before the move, so nothing is asked when nobody could receive the answer. A return
    // value of true means only that the request was made.
    if (!answered) return false;
    Permissions::Get().AskAdvertisingId(std::move(answered));
    return true;
}
int32_t getTrackingStatus() { return static_cast<int32_t>(Define::Common::TrackingStatus::Error); }
// The callback runs inside this call, so whatever it uses must be ready beforehand.
void requestTrackingAuthorization(Callback<int32_t> answered) { answered(getTrackingStatus()); }

// The name ties the two calls together: stop a trace with the same text that started it.
void StartTraceFirebasePerformance(const Text& traceName) { Analytics::Get().StartTrace(traceName); }
void StopTraceFirebasePerformance(const Text& traceName) { Analytics::Get().StopTrace(traceName); }

} // namespace ZUNBridge
