#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// A newer version of the game exists, and something needs it.
class AppUpdatePopup : public PopupBase {
public:
    ENUM(TYPE, int32_t, SupportVersion, NotSupportVersion, FriendVersionIsHigher, PresentVersionIsHigher);

    void InitPopup(TYPE type, const Callback<>& cancel = {});

private:
    void OnClick_Close();
    void OnClick_Update();

    Ref<SceneObject> CloseButton;
    Ref<Label> Body;
    Callback<> m_Cancel;

    DESCRIBED(AppUpdatePopup);
};
