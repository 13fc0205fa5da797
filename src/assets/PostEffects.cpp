/*
 * Draws a camera's picture through materials to blur it, tint it or give it a lens look. Each
 * effect creates its materials with its first picture and uses them again later. The blur and the
 * lens do their softening on small borrowed textures, and the lens switches itself on and off
 * through its setters.
 */
#include "assets/PostEffects.h"

#include "engine/draw/DrawPicture.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Shader.h"
#include "engine/platform/Screen.h"

COMPONENT(PostEffectBlur, FIELD(_blurSize), FIELD(_material));
COMPONENT(PostEffectSepia, FIELD(sepia));
COMPONENT(PostEffectLens);

void PostEffectBlur::OnPicture(const Texture& from, RenderTexture* to) {
    // A material that is already set in the field is kept; the shader is looked up only without
    // one.
    if (!_material) _material = New<Material>(Shader::Find("Blur"));
    _material->SetFloat("_BlurSize", _blurSize);
    const auto borrow = [](int part) {
        // A 1920x1080 screen gives 480x270 for part 4 and 240x135 for part 8. The lower limit of 1
        // keeps a tiny screen from giving a size of 0.
        return RenderTexture::Borrow(std::max(Screen::Get().Width / part, 1), std::max(Screen::Get().Height / part, 1));
    };
    const Shared<RenderTexture> quarter = borrow(4), eighth = borrow(8);
    DrawPicture(from, quarter.Get(), _material.Get());
    DrawPicture(*quarter, eighth.Get(), _material.Get());
    DrawPicture(*eighth, quarter.Get(), _material.Get()); // in two steps, or its pixels would show
    DrawPicture(*quarter, to, _material.Get());
}

void PostEffectSepia::OnPicture(const Texture& from, RenderTexture* to) {
    if (!sepia) sepia = New<Material>(Shader::Find("Sepia"));
    DrawPicture(from, to, sepia.Get());
}

Ref<PostEffectLens> PostEffectLens::Of(const Ref<SceneObject>& camera) {
    Ref<PostEffectLens> lens = camera->GetComponent<PostEffectLens>();
    if (lens) return lens;
    lens = camera->AddComponent<PostEffectLens>();
    lens->SetEnabled(false);
    return lens;
}
void PostEffectLens::SetDepth(float share) {
    m_Depth = std::clamp(share, 0.0f, 1.0f);
    // Both setters test both values, so that clearing one doesn't switch off the other.
    SetEnabled(m_Depth > 0 || m_HasVignette);
}
void PostEffectLens::SetVignette(bool hasVignette) {
    m_HasVignette = hasVignette;
    SetEnabled(m_Depth > 0 || m_HasVignette);
}

void PostEffectLens::OnPicture(const Texture& from, RenderTexture* to) {
    // Both materials are created together, so testing one is enough.
    if (!m_Lens) {
        m_Blur = New<Material>(Shader::Find("Blur"));
        m_Blur->SetFloat("_BlurSize", 1.5f);
        m_Lens = New<Material>(Shader::Find("Lens"));
    }
    const int width = std::max(from.Width() / 3, 1), height = std::max(from.Height() / 3, 1);
    const Shared<RenderTexture> third = RenderTexture::Borrow(width, height),
                                soft = RenderTexture::Borrow(width, height);
    // Two passes need two textures, as a pass can't read the texture it writes to. The sharp
    // picture stays untouched for the last pass, which gets the soft one beside it.
    DrawPicture(from, third.Get(), m_Blur.Get());
    DrawPicture(*third, soft.Get(), m_Blur.Get());
    m_Lens->SetTexture("_SoftTex", soft);
    m_Lens->SetFloat("_Depth", m_Depth);
    m_Lens->SetFloat("_Vignette", m_HasVignette);
    DrawPicture(from, to, m_Lens.Get());
}
