/*
 * Collects the renderers below its object once, at the start, and switches them only when the
 * hidden state changes. Renderers that are added later aren't affected.
 */
#include "island/field/IslandRenderSetting.h"

#include "core/hooks/IslandHooks.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/SceneObject.h"

COMPONENT(IslandRenderSetting, FIELD(IsRenderInStory));

void IslandRenderSetting::OnStart() { m_Renderers = GetSceneObject()->GetComponents<Renderer>(Search::Below, true); }

void IslandRenderSetting::OnUpdate() {
    const bool isHidden = !IsRenderInStory && IslandHooks::IsStoryPlaying();
    if (std::exchange(m_IsHidden, isHidden) != isHidden) SetRender(!isHidden);
}

void IslandRenderSetting::SetRender(bool isRender) const {
    // Some may have been destroyed since the start.
    for (const Ref<Renderer>& each : m_Renderers)
        if (each) each->SetEnabled(isRender);
}
