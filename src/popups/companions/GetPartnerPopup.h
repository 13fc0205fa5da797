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

// The player has a new partner. It runs in and cheers, and can come along at once, or have its picture shared.
class GetPartnerPopup : public PopupBase {
public:
    static Task<bool> Show(int32_t partnerId, bool showDeco = true); // true when it is the one in use now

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
