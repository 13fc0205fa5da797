#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class RawImage;
class RenderTexture;
} // namespace engine

// Takes a picture of what the island's camera sees, and lays it before the player.
class TakePhotoController : public Component {
public:
    void TakePhoto();
    // Moves the photo to the button of the island's menu, behind which such pictures are kept.
    void PutAway(float seconds);

private:
    Ref<SceneObject> Root; // parent of the photo, with the paper on which it is printed
    Ref<RawImage> Photo_main;
    Shared<RenderTexture> m_Photo;
    DESCRIBED(TakePhotoController);
};
