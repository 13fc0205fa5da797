#pragma once

#include "engine/async/Task.h"
#include "engine/values/DateTime.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player that an earlier payment was found and is being completed. Closes by itself after a few seconds.
class PurchaseRestoreNoticePopup : public PopupBase {
public:
    static Task<> Show();
    void ScaleFit() override {} // its StageFrame scales it
    void OnUpdate() override;
    void PushBackKey() override {}

private:
    Ref<Label> AutoClose;
    DateTime m_CloseTime;
    DESCRIBED(PurchaseRestoreNoticePopup);
};
