#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class RawImage;
} // namespace engine
class PartnerViewer;

// Shows a partner as a live model, before the player buys or selects it.
class ShowPartnerPopup : public PopupBase {
public:
    static Task<> Show(int32_t partnerId);

private:
    void InitPopup(int32_t partnerId);
    Task<> Play(int32_t partnerId);

    Ref<Label> Title;
    Ref<RawImage> PartnerScreen;
    Ref<PartnerViewer> Viewer;
    DESCRIBED(ShowPartnerPopup);
};
