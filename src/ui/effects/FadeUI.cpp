/*
 * Passes the range on to the material of the Graphic beside it, as the value "_Range". Without a
 * Graphic, the range is only remembered.
 */
#include "ui/effects/FadeUI.h"

#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/ui/Graphic.h"

COMPONENT(FadeUI);

void FadeUI::SetRange(float range) {
    m_Range = range;
    const Ref<Graphic> picture = GetComponent<Graphic>();
    if (!picture) return;
    // The copy is made at the first call and reused afterwards.
    if (!m_Material) {
        const Shared<Material>& shared = picture->GetMaterial();
        m_Material = shared ? New<Material>(*shared) : New<Material>(Shader::Find("Fade"));
        picture->SetMaterial(m_Material);
    }
    m_Material->SetFloat("_Range", range);
}
