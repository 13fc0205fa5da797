#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// There is no advert now. The player may try again, or look at what he has agreed to, since that decides what there is.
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
