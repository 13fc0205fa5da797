#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

namespace engine {
class Component;
}

// What the game asks of the device, on top of the engine's platform services. Answers that come later come on the main
// thread:
//     ZUNBridge::requestPermission_NOTIFICATION({this, [this](bool granted) { ... }});
namespace ZUNBridge {

// Answers when the device is ready.
void setup(Callback<> finished);

// The folder of every stored file, and the one that may be emptied at any time. Both are fixed for the run.
Text getDataPath();
Text getTempPath();

Text getInstallationUUID();
void deleteInstallationUUID();
Text getLanguageCode();               // "ja"
Text getLanguageCodeAdditionalInfo(); // the script, "Hant" or "Hans" for Chinese
Text getCountryCode();
Text getDeviceModel();
Text getIMEI(); // always empty
Text getOSName();
Text getOSVersion();
Text getVendorID();
Text getBundleName();
// The width in the bits from 16 on, the height below.
int64_t ScreenSize();

// Bytes. That of the whole system is asked for once a second at most.
float getUsedMemory();
float getSystemUsedMemory();
void NativeGC();

// Cheap to ask.
bool IsInternetReachable();
// 0 for none, 1 for mobile data, 2 for a local network.
int32_t GetInternetReachability();

void vibrate(int64_t time);

bool checkInstalledPackage(const Text& packagename);
// The page of this game, whatever the name.
bool invokeStore(const Text& packagename);
void requestStoreReview();
void OpenApplicationDetailsSettings();
void ZUNBridge_OpenApplicationNotificationSettings();
bool invokeAndroidShareMessage(const Text& chooser_title, const Text& title, const Text& message, const Text& imageUrl,
                               const Text& fileproviderName);

bool checkPermission_WRITE_EXTERNAL_STORAGE();
bool checkPermission_NOTIFICATION();
void requestPermission_NOTIFICATION(Callback<bool> answered);

// Push messages follow the device's own setting: enabling does nothing, and finishCB is never called.
Text getRemoteNotificationToken();
bool isEnableRemoteNotification();
void enableRemoteNotification(Ref<Component> component, bool enabled, Callback<> finishCB = {});
void scheduleLocalNotification(int32_t nid, const Text& message, const Text& title, int32_t afterSeconds,
                               const Text& largeIcon);
void cancelLocalNotification(int32_t nid);
void cancelAllLocalNotification();

// Answers with the advertising id and whether the player allows its use. False, and no answer, without a callback.
bool getAdvertisingInfoAsync(Callback<Text, bool> answered);
// Always Define::Common::TrackingStatus::Error: this device has no such setting. The request answers at once.
int32_t getTrackingStatus();
void requestTrackingAuthorization(Callback<int32_t> answered);

// Measures the time between the two.
void StartTraceFirebasePerformance(const Text& traceName);
void StopTraceFirebasePerformance(const Text& traceName);

} // namespace ZUNBridge
