#pragma once

#include "core/Prelude.h"
#include "engine/draw/CameraEffect.h"

namespace engine {
class Material;
}

// Gives a long-haired body a soft edge in a picture of its own. It stands on the body, and goes to the camera of the
// BodyPicture that shows it; from afar nobody would see the hairs.
class PawmoFurBlur : public CameraEffect {
public:
    void OnStart() override;
    void OnDestroy() override;
    void OnPicture(const Texture& from, RenderTexture* to) override;

private:
    float Length = 0.02f; // of the longest hairs, in heights of the picture
    Ref<PawmoFurBlur> m_AtCamera;
    Shared<Material> MatBlur, MatFur;
    DESCRIBED(PawmoFurBlur);
};
