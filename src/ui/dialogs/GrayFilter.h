#pragma once

#include "core/Prelude.h"

namespace engine {
class Image;
class SceneObject;
} // namespace engine

// Creates a pale copy of the object's image that covers the object and its children. It is transparent at first;
// disabled widgets tint themselves with it. Returns null for objects without an image.
Ref<Image> MakeGrayFilter(const Ref<SceneObject>& over);
void ShowGrayFilter(const Ref<Image>& filter, bool isGray, float fadeSeconds);
