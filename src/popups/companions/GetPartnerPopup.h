#pragma once

#include "engine/async/Task.h"
#include "engine/values/Vector3.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class CanvasGroup;
class Label;
class RawImage;
class Texture2D;
} // namespace engine
class PartnerViewer;

// Announces a new partner, which runs in and cheers. The player can take it along at once, or share its picture.
class GetPartnerPopup : public PopupBase {
public:
    // Returns true if the player has made it the active partner.
    static Task<bool> Show(int32_t partnerId, bool showDeco = true);

    void PushBackKey() override;

private:
    void InitPopup(int32_t partnerId, bool showDeco);
    Task<> Enter(int32_t partnerId);
    Task<> Share();
    void OnClick_Set();
    void OnClick_Share();

    Ref<RawImage> PartnerScreen;
    Ref<PartnerViewer> Viewer;
    Ref<CanvasGroup> Effect;
    Ref<SceneObject> Deco, Buttons, Set, ShareBtn, Cancel, OKBtn;
    Ref<Label> Title, Desc;
    int32_t m_Partner = 0;
    bool m_IsSet = false;
    Task<> m_Sharing;
    DESCRIBED(GetPartnerPopup);
};
