#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player that no advert is available. They can try again, or review their consent, which decides what adverts
// there are.
class AdMovieRequestErrorPopup : public PopupBase {
public:
    ENUM(SelectItem, int32_t, None, Retry, ShowAgreement);
    static Task<SelectItem> Show();

private:
    void Choose(SelectItem choice);
    void OnClick_Retry() { Choose(SelectItem::Retry); }
    void OnClick_ShowAgreement() { Choose(SelectItem::ShowAgreement); }

    Ref<Label> Message;
    Ref<SceneObject> ShowAgreement;
    SelectItem m_Choice{};
    DESCRIBED(AdMovieRequestErrorPopup);
};
