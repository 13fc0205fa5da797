/*
 * Takes the input away when constructed and gives it back in reverse order when destroyed, so a
 * lesson that throws or returns early restores it as well.
 */
#include "guide/tutorials/HeldInput.h"

#include "core/device/ScreenUtil.h"
#include "island/IslandInputManager.h"
#include "session/GameInput.h"

HeldInput::HeldInput() {
    ScreenUtil::FixDeviceRotate();
    if (IslandInputManager::HasInstance()) IslandInputManager::Instance()->DisableInput();
    GetGameInput().mBackKeyEnable = false;
}

HeldInput::~HeldInput() {
    GetGameInput().mBackKeyEnable = true;
    // Asked again, because the island may have been left during the lesson.
    if (IslandInputManager::HasInstance()) IslandInputManager::Instance()->EnableInput();
    ScreenUtil::ReleaseFixDeviceRotate();
}
