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

// The lens of a camera for pictures: only the middle is sharp, and the corners are dark, each if it is asked for.
class PostEffectLens : public CameraEffect {
public:
    void OnPicture(const Texture& from, RenderTexture* to) override;
    bool HasDepth = false, HasVignette = false;

private:
    Shared<Material> m_Blur, m_Lens;
    DESCRIBED(PostEffectLens);
};
