#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class RawImage;
class RenderTexture;
} // namespace engine
class PostEffectLens;

// The photo mode of the home: the player takes pictures of the island, with effects of the lens. They can also walk
// around with their cat.
class MewkinViewUIController : public Component {
public:
    ENUM(STATE, int32_t, Wait, Idle, Preview);

    void Show(); // starts the photo mode with the island's camera
    void Hide();
    bool IsShow() const { return m_State != STATE::Wait; }
    // Closes the picture that was taken, or the photo mode if there is none.
    void Cancel();

private:
    void OnClick_Shot();
    void OnClick_Close() { Cancel(); }
    void OnClick_Share();
    void OnClick_Save();
    void OnClick_Depth();
    void OnClick_Vignette();
    void OnClick_Walk();
    bool IsWalking() const;
    void FitPhoto(float aspect);
    void ShowLens();
    Task<> Save(Shared<RenderTexture> photo);
    Task<const char*> Keep(Shared<RenderTexture> photo);
    Task<> TellFailure(const char* why);
    void TellAnalytics(bool isSaved) const;
    void TellSaved();

    Ref<SceneObject> SafeArea, BlockPreview, ShotButton, WalkButton, DepthMark, VignetteMark, WalkMark;
    Ref<CanvasGroup> BlockSaveText;
    Ref<Label> SavedPlace;
    float m_NoticeHeight = 0;
    Ref<RawImage> RenderPhoto;
    Ref<Image> FlashImage;
    Ref<PostEffectLens> m_Lens;
    Shared<RenderTexture> m_Photo, m_Saving, m_Saved;
    STATE m_State = STATE::Wait;
    DESCRIBED(MewkinViewUIController);
};
