/*
 * Answers the Option hook from a fixed list until another function is connected.
 */
#include "core/hooks/PlayerHooks.h"

#include "core/define/LocalSettingFlag.h"

bool PlayerHooks::OptionWithoutSave(Define::LocalSettingFlag::Id flag) {
    using Define::LocalSettingFlag::Id;
    // Every other flag is off.
    return flag == Id::UseBGM || flag == Id::UseSE || flag == Id::Vibration;
}
