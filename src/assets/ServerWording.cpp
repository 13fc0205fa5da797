/*
 * Chooses the key by comparing the API server's host with this machine on each call.
 */
#include "assets/ServerWording.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "engine/platform/Device.h"

Text ServerWording::Get(const Text& key) {
    const bool isHere = Device::IsThisMachine(Define::Common::API_SERVER_HOST());
    return LocalizeManager::GetWording(isHere ? key + "_HERE" : key);
}
