/*
 * Reads the parameters of a text material into plain values; without a material the defaults stay.
 */
#include "engine/fonts/TextLook.h"

#include "engine/draw/Material.h"

namespace engine {

TextLook::TextLook(const Material* material) {
    if (!material) return;
    Weight = material->GetFloat("_Weight");
    OutlineWidth = material->GetFloat("_OutlineWidth");
    Outline = material->GetColor("_OutlineColor");
    ShadowOffset = {material->GetFloat("_ShadowX"), material->GetFloat("_ShadowY")};
    ShadowSoftness = material->GetFloat("_ShadowSoftness");
    // A material without this property keeps the transparent default, for which TextMesh paints no
    // shadow.
    if (material->Has("_ShadowColor")) Shadow = material->GetColor("_ShadowColor");
}

} // namespace engine
