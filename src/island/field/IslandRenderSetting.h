#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Renderer;
}

// Hides what stands about on the island while a story is told there.
class IslandRenderSetting : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;
    void SetRender(bool isRender) const;

private:
    bool IsRenderInStory = false; // keeps it visible
    List<Ref<Renderer>> m_Renderers = List<Ref<Renderer>>::Empty();
    bool m_IsHidden = false;
    DESCRIBED(IslandRenderSetting);
};
