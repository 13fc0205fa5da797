/*
 * Ties four switches to the player's option flags. Show copies the flags into the toggles and sets
 * a handler on each; a handler passes its setting to Change, which stores the flag, updates the
 * sound manager and saves. Tell reads the stored options rather than the toggles, so it needs no
 * open dialog.
 */
#include "popups/player/SettingSwitches.h"

#include "analytics/MenuLogs.h"
#include "assets/SoundManager.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Extras.h"
#include "engine/ui/Toggle.h"
#include "save/UserData.h"
#include "save/player/Option.h"

namespace {

using Id = Data::User::Option::Id;

Data::User::Option& TheOption() { return *Data::UserData::Instance()->mOption; }

void Change(Id setting, bool isOn) {
    TheOption().SetSettingFlag(setting, isOn);
    // Both sound flags are read back from the options, so the new flag has to be stored first.
    SoundManager::SetSounds(TheOption().UseBgm(), TheOption().UseSE());
    // Comes after SetSounds, so that effects are already on when the sample plays.
    if (setting == Id::UseSE && isOn) SoundManager::Instance()->Play("RC_SE_009", {.Port = Define::Common::Port::SE3});
    Data::UserData::Instance()->SaveOptions();
}

} // namespace

void SettingSwitches::Show(const Ref<Object>& owner) const {
    for (const auto& [toggle, setting] : {std::pair(Music, Id::UseBGM),
                                          {Se, Id::UseSE},
                                          {PuzzleDirection, Id::PuzzleDirection},
                                          {Vibration, Id::Vibration}}) {
        // Filling in the stored value isn't a change by the player, and Change would save the
        // options and could play the sample.
        toggle->SetCheckedQuietly(TheOption().GetSettingFlag(setting));
        toggle->OnChanged.Set(owner, [setting](bool isOn) { Change(setting, isOn); });
    }
    Vibration->GetSceneObject()->SetActive(engine::Vibration::Get().IsThere());
}

void SettingSwitches::Tell(int32_t dialog) {
    // These switches have none for push messages, so a fixed number goes out in its place.
    constexpr int32_t NotTold = 99;
    ActionLog::Send_setting_close({.bgm = TheOption().UseBgm(),
                                   .se = TheOption().UseSE(),
                                   .push = NotTold,
                                   .vibration = TheOption().UseVibration(),
                                   .energy = TheOption().GetSettingFlag(Id::EnergySaving),
                                   .production = TheOption().UsePuzzleDirection(),
                                   .type = dialog});
}
