#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class WebviewAreaRect;
struct EventCollaboCodeManifest;

// Shows for what the player is about to get a code, with the partner's notes. It can't be changed afterwards.
class CollaboCodeConfirmPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<EventCollaboCodeManifest> campaign); // true to go on

private:
    void InitPopup(EventCollaboCodeManifest& campaign);
    void OnClick_Request();
    void OnClick_Close();

    Ref<Label> PlatformText;
    Ref<WebviewAreaRect> Page;
    bool m_IsReady = false; // its page is there
    bool m_IsConfirmed = false;
    DESCRIBED(CollaboCodeConfirmPopup);
};
