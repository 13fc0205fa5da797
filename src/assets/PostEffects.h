#pragma once

#include "core/Prelude.h"
#include "engine/draw/CameraEffect.h"

namespace engine {
class Material;
}

// Blurs all that its camera shows. It works on small pictures, so its cost hardly depends on the screen.
class PostEffectBlur : public CameraEffect {
public:
    void OnPicture(const Texture& from, RenderTexture* to) override;

private:
    float _blurSize = 2;
    Shared<Material> _material;
    DESCRIBED(PostEffectBlur);
};

// Shows all that its camera shows in the colours of an old photograph.
class PostEffectSepia : public CameraEffect {
public:
    void OnPicture(const Texture& from, RenderTexture* to) override;

private:
    Shared<Material> sepia;
    DESCRIBED(PostEffectSepia);
};

// A camera lens for photographs and stories: it blurs the image above and below its middle, and darkens the corners.
// Disabled while neither is set.
class PostEffectLens : public CameraEffect {
public:
    static Ref<PostEffectLens> Of(const Ref<SceneObject>& camera); // adds a disabled one if there is none

    float Depth() const { return m_Depth; }
    void SetDepth(float share); // of the blur, from 0 to 1
    bool HasVignette() const { return m_HasVignette; }
    void SetVignette(bool hasVignette);

    void OnPicture(const Texture& from, RenderTexture* to) override;

private:
    float m_Depth = 0;
    bool m_HasVignette = false;
    Shared<Material> m_Blur, m_Lens;
    DESCRIBED(PostEffectLens);
};
