#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The layers that the game puts its objects on.
ENUM(LayerNameEnum, int32_t, Default = 1, TransparentFX, IgnoreRaycast, Water, UI, GameEffect, HiddenLeft, HiddenRight,
     LightMapObject, LimitedPhotograph, WithOutStoryDemo, UI3D);

// Their numbers in the engine, where the bit of layer n is 1 << n. A mask of the enumeration has its own bits: the
// first one for Default, and so on. -1 stands for all layers there and for none here.
namespace LayerNameHelper {

constexpr int32_t LAYER_MASK_ALL = 32567;

List<Text> LayerNames();
// Both are -1 for an unknown layer.
int32_t GetLayer(LayerNameEnum layer);
int32_t GetLayerMask(LayerNameEnum layer);
// Each layer once.
int32_t CreateLayerMask(std::initializer_list<LayerNameEnum> layers);
int32_t ConvertMaskToLayerMask(int32_t mask);
int32_t ConvertLayerMaskToMask(int32_t layerMask);

} // namespace LayerNameHelper
