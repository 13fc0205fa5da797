#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Offers the stage that StageLaunch has chosen.
class StagePlayPopup : public PopupBase {
public:
    // One of the two is called. When it is play, the dialog has closed, and the start is paid and saved.
    static void Open(bool isRetry, const Callback<>& play, const Callback<>& cancel);

    void OnClick_Play();

private:
    void InitPopup(const Callback<>& play, const Callback<>& cancel);

    Ref<Label> Title;
    Callback<> m_Play, m_Cancel;
    DESCRIBED(StagePlayPopup);
};
