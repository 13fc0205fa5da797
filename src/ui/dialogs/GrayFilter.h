#pragma once

#include "core/Prelude.h"

namespace engine {
class Image;
class SceneObject;
} // namespace engine

// A pale copy of the object's picture over it and all that it shows, at first clear; none for an object without one.
// Widgets that can't be used now tint it with it.
Ref<Image> MakeGrayFilter(const Ref<SceneObject>& over);
void ShowGrayFilter(const Ref<Image>& filter, bool isGray, float fadeSeconds);
