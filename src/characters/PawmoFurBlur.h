#pragma once

#include "core/Prelude.h"
#include "engine/draw/CameraEffect.h"

namespace engine {
class Material;
}

// Gives long-haired models a soft outline. The component stands on the model, and adds a copy of itself to the camera
// of the BodyPicture that shows it. Elsewhere it does nothing, since nobody would see the hairs from afar.
class PawmoFurBlur : public CameraEffect {
public:
    void OnStart() override;
    void OnDestroy() override;
    void OnPicture(const Texture& from, RenderTexture* to) override;

private:
    float Length = 0.02f; // of the longest hairs, relative to the picture's height
    Ref<PawmoFurBlur> m_AtCamera;
    Shared<Material> MatBlur, MatFur;
    DESCRIBED(PawmoFurBlur);
};
