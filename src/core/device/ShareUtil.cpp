/*
 * Saves a picture as a PNG file in the temporary folder, and passes a message and a picture's path
 * on to ZUNBridge for sharing.
 */
#include "core/device/ShareUtil.h"

#include "core/device/ZUNBridge.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Setting.h"

namespace ShareUtil {

static const Setting s_FileProvider("Device.FileProvider");

Text SaveRenderTexture(const Shared<Texture>& tex) {
    if (!tex) return "";
    // The name is fixed, so two saved pictures can't exist side by side; share one before saving
    // the next.
    const Text path = Files::Join(ZUNBridge::getTempPath(), "Savetemp.png");
    Files::Write(path, ToPng(*tex));
    return path;
}

bool Post(const Text& path, const Text& text) {
    ZUNBridge::invokeAndroidShareMessage("", "Title", text, path, s_FileProvider.Get());
    return true;
}

} // namespace ShareUtil
