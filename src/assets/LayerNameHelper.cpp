/*
 * Translates between the consecutive numbers of the enumeration, which begin with 1, and the
 * engine's layer numbers, which have gaps. c_Layers is the link: its order must follow the
 * enumeration, whose value minus 1 is the index.
 */
#include "assets/LayerNameHelper.h"

namespace LayerNameHelper {

namespace {

constexpr int32_t c_Layers[] = {0, 1, 2, 4, 5, 8, 9, 10, 11, 12, 13, 14};

// GameEffect has the value 6, so its bit here is 1 << 5 = 32, while its layer is 8 and its layer
// mask 1 << 8 = 256.
int32_t BitOf(LayerNameEnum layer) { return 1 << (static_cast<int32_t>(layer) - 1); }

} // namespace

List<Text> LayerNames() {
    List<Text> names;
    for (const LayerNameEnum layer : EnumValues<LayerNameEnum>()) names.Add(EnumName(layer));
    return names;
}

int32_t GetLayer(LayerNameEnum layer) {
    const int32_t index = static_cast<int32_t>(layer) - 1;
    return index >= 0 && index < static_cast<int32_t>(std::size(c_Layers)) ? c_Layers[index] : -1;
}

int32_t GetLayerMask(LayerNameEnum layer) {
    const int32_t number = GetLayer(layer);
    return number < 0 ? -1 : 1 << number;
}

int32_t CreateLayerMask(std::initializer_list<LayerNameEnum> layers) {
    int32_t mask = 0;
    for (const LayerNameEnum layer : layers)
        if (GetLayer(layer) >= 0) mask += GetLayerMask(layer);
    return mask;
}

int32_t ConvertMaskToLayerMask(int32_t mask) {
    if (mask == -1) return LAYER_MASK_ALL;
    if (mask == 0) return -1;
    int32_t layerMask = 0;
    for (const LayerNameEnum layer : EnumValues<LayerNameEnum>())
        if (mask & BitOf(layer)) layerMask += GetLayerMask(layer);
    return layerMask;
}

int32_t ConvertLayerMaskToMask(int32_t layerMask) {
    if (layerMask == -1) return 0;
    // A mask with all 12 bits, 4095, becomes 32567 and comes back as -1 instead of 4095.
    if (layerMask == LAYER_MASK_ALL) return -1;
    int32_t mask = 0;
    for (const LayerNameEnum layer : EnumValues<LayerNameEnum>())
        if (layerMask & GetLayerMask(layer)) mask += BitOf(layer);
    return mask;
}

} // namespace LayerNameHelper
