/*
 * Keeps the setting bits in step with the save, the sound and the device. The constructor gives a
 * new player the defaults, while AfterRead turns on the settings that an older save lacks. Both
 * end by copying the device's notification switch into the bits. AfterLoad hands the sound
 * settings on to SoundManager.
 */
#include "save/player/Option.h"

#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "core/device/ZUNBridge.h"
#include "save/TimeMarks.h"

namespace Data::User {
namespace {

// The last versions without these settings.
constexpr int32_t LastWithoutPuzzleDirection = 1999, LastWithoutLocalNotifications = 2119;

} // namespace

DESCRIBE(Option, FIELD(Gpgsid), FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(mGpgsName),
         FIELD(mReviewCheckVersion), FIELD(mReviewCheckCount), FIELD(SettingFlag), FIELD(MyMewkinCameraType),
         FIELD(MyMewkinCameraRotateType), FIELD(DressUpPopupViewType));

Option::Option() {
    for (const Id id : {Id::UseBGM, Id::UseSE, Id::PuzzleDirection}) Set(id, true);
    TurnOnLocalNotifications();
    UseNotifcation();
}

void Option::AfterRead() {
    // Must come first, since the lines below write through SettingFlag. A save of version 1999
    // gets the puzzle direction and the local notifications turned on, one of 2050 only the local
    // notifications, and one of 2120 keeps its own choices.
    Required(SettingFlag, "SettingFlag");
    if (version <= LastWithoutPuzzleDirection) Set(Id::PuzzleDirection, true);
    if (version <= LastWithoutLocalNotifications) TurnOnLocalNotifications();
    UseNotifcation();
}

void Option::AfterLoad() { SoundManager::SetSounds(UseBgm(), UseSE()); }

void Option::TurnOnLocalNotifications() {
    for (const Id id : {Id::Notification_LocalHeart, Id::Notification_LocalMewkinPresent, Id::Notification_LocalOther})
        Set(id, true);
}

void Option::SetGpgsName(const Text& name) { mGpgsName = StringUtils::ReplaceEmojiToAsterisk(name); }

bool Option::GetSettingFlag(Id id) {
    if (id == Id::Notification) Set(id, ZUNBridge::isEnableRemoteNotification());
    return SettingFlag->IsOn(static_cast<int64_t>(id));
}

void Option::SetSettingFlag(Id id, bool value) {
    // Compared before Set overwrites the bit, so that the device is told only about a real change.
    const bool isNew = SettingFlag->IsOn(static_cast<int64_t>(id)) != value;
    Set(id, value);
    if (id == Id::Notification && isNew) ZUNBridge::enableRemoteNotification(nullptr, value);
}

void Option::SetBadgeValue(BadgeType badgetype, int32_t value) {
    if (GetBadgeValue(badgetype) == value) return;
    m_Badges.Put(badgetype, value);
    // Comes after the new value is stored, so that a listener who reads the badge gets that value.
    OnChangeBadgesEvent();
}

} // namespace Data::User
