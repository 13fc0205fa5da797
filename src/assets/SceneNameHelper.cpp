/*
 * Turns scenes into names and back by walking the described values of SceneNameEnum, so a new
 * enumerator is covered without a change here.
 */
#include "assets/SceneNameHelper.h"

namespace SceneNameHelper {

Text GetFullName(SceneNameEnum scene) { return EnumValues<SceneNameEnum>().Contains(scene) ? EnumName(scene) : Text(); }
Text GetShortName(SceneNameEnum scene) { return GetFullName(scene); }

SceneNameEnum ConvertFromFull(const Text& name) {
    for (const SceneNameEnum scene : EnumValues<SceneNameEnum>())
        if (name == EnumName(scene)) return scene;
    // No enumerator has this value, as they start at 1.
    return {};
}

SceneNameEnum ConvertFromPath(const Text& path) {
    for (const SceneNameEnum scene : EnumValues<SceneNameEnum>())
        if (path == "Assets/Scenes/" + EnumName(scene) + ".scene") return scene;
    return {};
}

} // namespace SceneNameHelper
