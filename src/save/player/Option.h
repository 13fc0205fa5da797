/*
 * Stores the on/off settings as bits, found by their ids, with a named getter and setter for each.
 * These pass through GetSettingFlag and SetSettingFlag, which also read or switch the device's
 * notifications, while the private Set changes just the bit. The badge numbers are kept apart in a
 * dictionary, and a callback announces their changes.
 */
#pragma once

#include "core/containers/BitFlag.h"
#include "core/define/Common.h"
#include "core/define/LocalSettingFlag.h"
#include "engine/async/Callback.h"
#include "save/SaveSection.h"

namespace Data::User {

// The player's settings, and the number of news on each badge. Callers save the section after a change.
class Option : public SaveSection {
public:
    using Id = Define::LocalSettingFlag::Id;
    using BadgeType = Define::Common::BadgeType;

    Option();

    Text Gpgsid = ""; // the id of the player's account with the games service
    Text mReviewCheckVersion;
    int32_t mReviewCheckCount = 0;
    // Made here because the constructor already sets bits in it. AfterRead checks it again, since
    // it is also read from the save.
    Shared<BitFlag> SettingFlag = New<BitFlag>();
    int32_t MyMewkinCameraType = 0;
    int32_t MyMewkinCameraRotateType = 0;
    int32_t DressUpPopupViewType = 0;

    const Text& GpgsName() const { return mGpgsName; }
    void SetGpgsName(const Text& name); // replaces emoji by asterisks

    // Returns a setting. For notifications it first copies the device's own setting, which counts.
    bool GetSettingFlag(Id id);
    // Tells the device too if the id is the one for notifications and the stored bit changes. For
    // the sounds it changes just the bit; SoundManager isn't called here.
    void SetSettingFlag(Id id, bool value);

    bool UseBgm() { return GetSettingFlag(Id::UseBGM); }
    bool UseSE() { return GetSettingFlag(Id::UseSE); }
    bool UseVibration() { return GetSettingFlag(Id::Vibration); }
    bool UsePuzzleDirection() { return GetSettingFlag(Id::PuzzleDirection); }
    // Also refreshes the stored bit from the device, which is why the constructor and AfterRead
    // call it and drop the result.
    bool UseNotifcation() { return GetSettingFlag(Id::Notification); }
    bool Notification_LocalHeart() { return GetSettingFlag(Id::Notification_LocalHeart); }
    bool Notification_LocalMewkinPresent() { return GetSettingFlag(Id::Notification_LocalMewkinPresent); }
    bool Notification_LocalOther() { return GetSettingFlag(Id::Notification_LocalOther); }
    void SetUseBgm(bool value) { SetSettingFlag(Id::UseBGM, value); }
    void SetUseSE(bool value) { SetSettingFlag(Id::UseSE, value); }
    void SetUseVibration(bool value) { SetSettingFlag(Id::Vibration, value); }
    void SetUsePuzzleDirection(bool value) { SetSettingFlag(Id::PuzzleDirection, value); }
    void SetUseNotifcation(bool value) { SetSettingFlag(Id::Notification, value); }
    void SetNotification_LocalHeart(bool value) { SetSettingFlag(Id::Notification_LocalHeart, value); }
    void SetNotification_LocalMewkinPresent(bool value) { SetSettingFlag(Id::Notification_LocalMewkinPresent, value); }
    void SetNotification_LocalOther(bool value) { SetSettingFlag(Id::Notification_LocalOther, value); }

    // Not stored.
    Callback<> OnChangeBadgesEvent;
    // Does nothing if the value is the same as before, so the callback runs only for real changes.
    void SetBadgeValue(BadgeType badgetype, int32_t value);
    int32_t GetBadgeValue(BadgeType badgetype) const { return m_Badges.Get(badgetype); }

    void AfterRead();

protected:
    void AfterLoad() override;

private:
    // Doesn't call the device, so the defaults can be set with it while the section is being built
    // or read.
    void Set(Id id, bool value) { SettingFlag->Set(static_cast<int64_t>(id), value); }
    void TurnOnLocalNotifications();

    Text mGpgsName = "";
    Dict<BadgeType, int32_t> m_Badges;

    DESCRIBED(Option);
};

} // namespace Data::User
