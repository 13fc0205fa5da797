#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

namespace engine {
class Component;
}

// The game's access to the device, on top of the engine's platform services. Callbacks are called on the main thread:
//     ZUNBridge::requestPermission_NOTIFICATION({this, [this](bool granted) { ... }});
namespace ZUNBridge {

// Calls finished when the device is ready.
void setup(Callback<> finished);

// These return the folder for all stored files, and the folder for temporary files, which may be emptied at any time.
// Both stay the same while the game runs.
Text getDataPath();
Text getTempPath();

Text getInstallationUUID();
void deleteInstallationUUID();
Text getLanguageCode();               // "ja"
Text getLanguageCodeAdditionalInfo(); // the script of Chinese, "Hant" or "Hans"
Text getCountryCode();
Text getDeviceModel();
Text getIMEI(); // always empty
Text getOSName();
Text getOSVersion();
Text getVendorID();
Text getBundleName();
// Returns the width in the upper bits, from bit 16 on, and the height in the lower 16.
int64_t ScreenSize();

// These return the memory in use by the game and by the whole system, in bytes. The latter is measured at most once a
// second.
float getUsedMemory();
float getSystemUsedMemory();
void NativeGC();

// Fast enough to be called often.
bool IsInternetReachable();
// Returns 0 for no connection, 1 for mobile data, and 2 for a local network.
int32_t GetInternetReachability();

void vibrate(int64_t time);

bool checkInstalledPackage(const Text& packagename); // always false
// Opens the store page of this game. The package name is ignored.
bool invokeStore(const Text& packagename);
void requestStoreReview(); // does nothing
void OpenApplicationDetailsSettings();
void ZUNBridge_OpenApplicationNotificationSettings();
bool invokeAndroidShareMessage(const Text& chooser_title, const Text& title, const Text& message, const Text& imageUrl,
                               const Text& fileproviderName);

bool checkPermission_WRITE_EXTERNAL_STORAGE();
bool checkPermission_NOTIFICATION();
void requestPermission_NOTIFICATION(Callback<bool> answered);

// Push messages depend on the device's settings alone: enableRemoteNotification does nothing, and never calls finishCB.
Text getRemoteNotificationToken(); // always empty; see NotificationManager
bool isEnableRemoteNotification();
void enableRemoteNotification(Ref<Component> component, bool enabled, Callback<> finishCB = {});
void scheduleLocalNotification(int32_t nid, const Text& message, const Text& title, int32_t afterSeconds,
                               const Text& largeIcon);
void cancelLocalNotification(int32_t nid);
void cancelAllLocalNotification();

// Calls answered with the advertising id and whether the player allows its use. Returns false if there is no callback.
bool getAdvertisingInfoAsync(Callback<Text, bool> answered);
// Both give Define::Common::TrackingStatus::Error, since this device has no such setting. The request calls answered at
// once.
int32_t getTrackingStatus();
void requestTrackingAuthorization(Callback<int32_t> answered);

// These measure the time between these two calls.
void StartTraceFirebasePerformance(const Text& traceName);
void StopTraceFirebasePerformance(const Text& traceName);

} // namespace ZUNBridge
