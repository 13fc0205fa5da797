#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class RectTransform;
class SpriteAtlas;
} // namespace engine

// Gives a dialog that MadeUp has put together the panel, the ribbon and the buttons of all others, with its buttons in
// rows below the rest, until somebody draws its own layout.
class MadeUpLook : public Component {
public:
    void OnAwake() override;

private:
    void DressButton(const Ref<RectTransform>& button) const;
    void DressTitle(const Ref<RectTransform>& title) const;
    void DressWidget(const Ref<RectTransform>& widget) const;
    void Wear(const Ref<Transform>& on, const char* sprite) const;

    Shared<SpriteAtlas> m_Atlas;
    DESCRIBED(MadeUpLook);
};
