#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class WebviewAreaRect;
struct EventCollaboCodeManifest;

// Asks the player to confirm for which platform they will get a code, and shows the partner's notes. The choice can't
// be changed afterwards.
class CollaboCodeConfirmPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<EventCollaboCodeManifest> campaign); // true to continue

private:
    void InitPopup(EventCollaboCodeManifest& campaign);
    void OnClick_Request();
    void OnClick_Close();

    Ref<Label> PlatformText;
    Ref<WebviewAreaRect> Page;
    bool m_IsReady = false; // the web page with the notes has loaded
    bool m_IsConfirmed = false;
    DESCRIBED(CollaboCodeConfirmPopup);
};
