/*
 * Blurs a small copy of the camera's picture and lets the Fur shader combine it with the full one.
 * The component on the model only finds the camera and manages the copy there, which does the
 * drawing.
 */
#include "characters/PawmoFurBlur.h"

#include "characters/BodyPicture.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawPicture.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Shader.h"
#include "engine/objects/SceneObject.h"

COMPONENT(PawmoFurBlur, FIELD(Length));

void PawmoFurBlur::OnStart() {
    // This is the copy at the camera; it must not look for a camera and add another.
    if (GetComponent<Camera>()) return;
    const auto picture = GetSceneObject()->GetComponent<BodyPicture>(Search::Above);
    const auto eye = picture ? picture->GetSceneObject()->GetComponent<Camera>(Search::Below) : nullptr;
    if (!eye) return;
    m_AtCamera = eye->AddComponent<PawmoFurBlur>();
    // Must be set before the first picture, when the material takes the length over for good.
    m_AtCamera->Length = Length;
}

void PawmoFurBlur::OnDestroy() {
    if (m_AtCamera) Destroy(m_AtCamera);
}

void PawmoFurBlur::OnPicture(const Texture& from, RenderTexture* to) {
    if (!MatFur) {
        MatBlur = New<Material>(Shader::Find("Blur"));
        MatBlur->SetFloat("_BlurSize", 2);
        MatFur = New<Material>(Shader::Find("Fur"));
        MatFur->SetFloat("_Length", Length);
    }
    constexpr int Share = 6; // a sixth of the size is enough for finding the outline
    // A picture of 600 by 800 gives 100 by 133; below 6 pixels the division gives 0, hence the
    // minimum of 1.
    const auto soft = RenderTexture::Borrow(std::max(from.Width() / Share, 1), std::max(from.Height() / Share, 1));
    DrawPicture(from, soft.Get(), MatBlur.Get());
    MatFur->SetTexture("_SoftTex", soft);
    DrawPicture(from, to, MatFur.Get());
}
