/*
 * Draws its material over the whole rectangle whatever the range is, and is enabled only while the
 * range is above 0.
 */
#include "ui/effects/FadeImage.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/objects/RectTransform.h"

COMPONENT(FadeImage, BASE(Graphic));

void FadeImage::SetRange(float range) {
    m_Range = range;
    SetEnabled(range > 0);
}

void FadeImage::Draw(DrawList& list) {
    list.AddRect({nullptr, GetMaterial().Get()}, GetTransform()->AsRect()->GetRect(), {0, 0, 1, 1}, GetColor());
}
