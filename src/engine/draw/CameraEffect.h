#pragma once

#include "engine/objects/Component.h"

namespace engine {

class RenderTexture;
class Texture;

// Post-processes the image of the camera on the same object, while it is enabled:
//     void PostEffectSepia::OnPicture(const Texture& from, RenderTexture* to) { DrawPicture(from, to, m_Sepia.Get()); }
class CameraEffect : public Component {
public:
    // Must fill the target completely; null is the screen. Effects run in the order in which they were added.
    virtual void OnPicture(const Texture& from, RenderTexture* to) = 0;
};

} // namespace engine
