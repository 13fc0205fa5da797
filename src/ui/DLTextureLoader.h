#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// Shows a picture from the web on its Image. Until it is loaded, the image is transparent, and a loading icon appears
// after a second.
class DLTextureLoader : public Component {
public:
    ENUM(BIRTHTYPE, int32_t, NONE, FADE, PUNCH);

    void Set(const Text& _url);
    bool IsLoaded() const { return m_IsLoaded; }

    void OnEnable() override;

private:
    Routine Load();
    Routine ShowConnecting();
    void Show(const Shared<Sprite>& picture);

    Ref<Image> mBanner;
    BIRTHTYPE mBirthType = BIRTHTYPE::NONE; // how the picture appears
    Ref<SceneObject> connectingObject;
    Text m_Url;
    bool m_IsLoaded = false;
    int m_Tries = 0;
    DESCRIBED(DLTextureLoader);
};
