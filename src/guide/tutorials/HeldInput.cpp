#include "guide/tutorials/HeldInput.h"

#include "app/GameInput.h"
#include "core/device/ScreenUtil.h"
#include "island/IslandInputManager.h"
#include "island/IslandManager.h"

HeldInput::HeldInput() {
    ScreenUtil::FixDeviceRotate();
    if (IslandInputManager::HasInstance()) IslandInputManager::Instance()->DisableInput();
    GetGameInput().mBackKeyEnable = false;
}

HeldInput::~HeldInput() {
    GetGameInput().mBackKeyEnable = true;
    const bool isBusy = IslandManager::HasInstance() && IslandManager::Instance()->mIsMakeProgress;
    if (IslandInputManager::HasInstance() && !isBusy) IslandInputManager::Instance()->EnableInput();
    ScreenUtil::ReleaseFixDeviceRotate();
}
