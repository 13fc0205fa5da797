#pragma once

#include "engine/objects/Component.h"

namespace engine {

class RenderTexture;
class Texture;

// Sits on a camera's object and, while it is on, passes on what the camera has drawn:
//     void PostEffectSepia::OnPicture(const Texture& from, RenderTexture* to) { DrawPicture(from, to, m_Sepia.Get()); }
class CameraEffect : public Component {
public:
    // Must fill the other picture; none is the screen. Several effects run in the order in which they were added.
    virtual void OnPicture(const Texture& from, RenderTexture* to) = 0;
};

} // namespace engine
