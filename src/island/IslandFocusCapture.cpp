/*
 * Takes a picture of the island with the island's own camera and hands it out as a texture. For
 * the time of one draw it borrows shared state: the virtual camera, the blend style, the camera's
 * target, the blur and IsCapturePuzzleBg. These are switched back before the method returns, so a
 * new exit in between must do that too.
 */
#include "assets/PostEffects.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Renderer.h"
#include "engine/platform/Screen.h"
#include "island/IslandFocus.h"

namespace {

// Hides the companions from the captured picture, where they would look frozen.
struct HiddenCompanions {
    explicit HiddenCompanions(const Ref<SceneObject>& parent) {
        if (parent) m_Shown = parent->GetComponents<Renderer>(Search::Below);
        // Forgets those that are hidden already, so that the destructor doesn't show them.
        m_Shown.RemoveIf([](const Ref<Renderer>& renderer) { return !renderer->IsEnabled(); });
        for (const Ref<Renderer>& renderer : m_Shown) renderer->SetEnabled(false);
    }
    ~HiddenCompanions() {
        for (const Ref<Renderer>& renderer : m_Shown) renderer->SetEnabled(true);
    }

private:
    List<Ref<Renderer>> m_Shown = List<Ref<Renderer>>::Empty();
};

} // namespace

Ref<VirtualCamera> IslandFocus::GetPuzzleBgCamera(int32_t cameraId) const {
    const List<Ref<VirtualCamera>>& all = mIsland.CapturePuzzleBgCameraList;
    // With three cameras, 1 gives the first and 3 the last; 0 and 4 give null.
    return cameraId > 0 && cameraId <= all.Count() ? all[cameraId - 1] : nullptr;
}

Shared<Texture> IslandFocus::CapturePuzzleBg(const Ref<VirtualCamera>& view) {
    const Ref<Camera> camera = mIsland.Camera;
    const Ref<PostEffectBlur> blur = camera ? camera->GetComponent<PostEffectBlur>() : nullptr;
    if (!blur) return nullptr;
    mIsland.IsCapturePuzzleBg = true;
    const Ref<CameraBrain> brain = camera->GetComponent<CameraBrain>();
    const CameraBlendStyle style = brain ? brain->BlendStyle : CameraBlendStyle::Cut;
    if (view && brain) {
        // A cut, because the draw follows at once and a blend would still be near the old view.
        brain->BlendStyle = CameraBlendStyle::Cut;
        view->SetEnabled(true);
        brain->Refresh();
    }
    const HiddenCompanions hidden(mIsland.mAgentParent);
    const Shared<RenderTexture> picture = New<RenderTexture>(Screen::Get().Width, Screen::Get().Height);
    camera->SetTarget(picture);
    blur->SetEnabled(true);
    camera->DrawNow();
    blur->SetEnabled(false);
    camera->SetTarget(nullptr);
    if (view && brain) {
        view->SetEnabled(false);
        // Goes back while the style is still a cut, or the return would be blended.
        brain->Refresh();
        brain->BlendStyle = style;
    }
    mIsland.IsCapturePuzzleBg = false;
    return picture;
}
