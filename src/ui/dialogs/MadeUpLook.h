#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class RectTransform;
class SpriteAtlas;
} // namespace engine

// Gives a generated placeholder dialog the usual panel, ribbon and buttons. It is used for dialogs that have no layout
// of their own yet.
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
