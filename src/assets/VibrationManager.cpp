/*
 * Gathers the requests between two updates in one field, and OnUpdate turns it into a single
 * vibration and empties it. The order of the enum is the ranking: Crush after Attack is dropped
 * unless it is forced.
 */
#include "assets/VibrationManager.h"

#include "core/define/LocalSettingFlag.h"
#include "core/device/ZUNBridge.h"
#include "core/hooks/PlayerHooks.h"

COMPONENT(VibrationManager);

namespace {

constexpr int64_t c_CrushTime = 30, c_AttackTime = 90; // milliseconds

} // namespace

void VibrationManager::Play(VibrationKind _kind, bool _force) {
    if (!PlayerHooks::Option(Define::LocalSettingFlag::Id::Vibration)) return;
    if (_force || _kind > mNowVibrationKind) mNowVibrationKind = _kind;
}

void VibrationManager::OnUpdate() {
    const VibrationKind kind = std::exchange(mNowVibrationKind, VibrationKind::None);
    if (kind == VibrationKind::Attack) ZUNBridge::vibrate(c_AttackTime);
    if (kind == VibrationKind::Crush) ZUNBridge::vibrate(c_CrushTime);
}
