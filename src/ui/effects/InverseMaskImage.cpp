/*
 * Asks the mask above to keep its shape, and sees to it before each drawing that the material is
 * inversely masked.
 */
#include "ui/effects/InverseMaskImage.h"

#include "engine/draw/Material.h"
#include "engine/ui/Mask.h"

COMPONENT(InverseMaskImage, BASE(Image));

void InverseMaskImage::OnEnable() {
    if (const Ref<Mask> mask = GetSceneObject()->GetComponent<Mask>(Search::Above)) mask->KeepShape();
}

void InverseMaskImage::Draw(DrawList& list) {
    // Checking here also covers a material that is assigned later. The copy leaves other users of
    // that material unchanged.
    if (!GetMaterial() || !GetMaterial()->IsInverselyMasked()) {
        const Shared<Material> own = GetMaterial() ? New<Material>(*GetMaterial()) : New<Material>();
        own->SetFloat("_StencilComp", 6);
        SetMaterial(own);
    }
    Image::Draw(list);
}
