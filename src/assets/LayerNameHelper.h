#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The layers of the game's objects.
ENUM(LayerNameEnum, int32_t, Default = 1, TransparentFX, IgnoreRaycast, Water, UI, GameEffect, HiddenLeft, HiddenRight,
     LightMapObject, LimitedPhotograph, WithOutStoryDemo, UI3D);

// Converts these layers to the engine's numbers, where layer n has the bit 1 << n. Masks of the enumeration have their
// own bits, beginning with Default. There, -1 stands for all layers; in the layer masks of these functions, it stands
// for none.
namespace LayerNameHelper {

constexpr int32_t LAYER_MASK_ALL = 32567;

List<Text> LayerNames();
// Both return -1 for an unknown layer.
int32_t GetLayer(LayerNameEnum layer);
int32_t GetLayerMask(LayerNameEnum layer);
// Each layer may be listed only once.
int32_t CreateLayerMask(std::initializer_list<LayerNameEnum> layers);
int32_t ConvertMaskToLayerMask(int32_t mask);
int32_t ConvertLayerMaskToMask(int32_t layerMask);

} // namespace LayerNameHelper
